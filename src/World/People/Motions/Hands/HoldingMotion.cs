using System.Numerics;
using static ZarnWorld.HumanBones;

namespace ZarnWorld;

/// <summary>
/// Trunk and arms of a character who holds an item, independent of the legs: at ease, running, and aiming, with everything in between. Both
/// hands are derived from the item's position, so they stay on it.
/// </summary>
class HoldingMotion(bool runs = false) : Motion
{
    /// <summary>Offset of the left hand, in meters, beyond which it no longer counts as being on the weapon.</summary>
    const float OffItemDistance = 0.03f;

    /// <summary>Maximum angle for aiming sideways, in degrees. Beyond it, the body has to turn.</summary>
    const float MaxAimAside = 80f;

    /// <summary>Distance from the wrist to the center of the palm, along the hand, in meters.</summary>
    internal const float ToPalm = 0.082f;

    /// <summary>Distance from the wrist to the center of the palm, away from the back of the hand, in meters.</summary>
    internal const float PalmDepth = 0.026f;

    /// <summary>Direction of the right hand's fingers on a grip: ahead and slightly down.</summary>
    internal static readonly Vector3 GripAlong = Vector3.Normalize(new(-0.10f, -0.30f, 1f));

    /// <summary>Direction of the back of the right hand on a grip.</summary>
    internal static readonly Vector3 GripBack = Vector3.UnitX;

    public override float SecondsOf(Animator animator) => 1f;

    protected virtual Handling HandlingAt(float share) => default;

    /// <summary>Returns how the item is held, and how much that determines the pose of the trunk and arms, 0 to 1.</summary>
    protected virtual (Hold Hold, float Weight) HoldOf(Animator animator, in Handling handling)
    {
        var (hold, weight) = (default(Hold), 0f);
        var aims = AimOf(animator);
        for (var i = 1; i < Holds.OfBodies.Length; i++)
        {
            var share = animator.GetFloat(MotionNames.BodyValues[i]);
            if (share <= 0.001f)
                continue;
            var all = Holds.OfBodies[i];
            FloatBlend.Add(ref hold, FloatBlend.Between(runs ? all.Runs : all.Ease, all.Aims, aims), share);
            weight += share;
        }
        return weight > 0.001f ? (FloatBlend.Between(default, hold, 1f / weight), MathF.Min(weight, 1f)) : default;
    }

    protected virtual float AimOf(Animator animator) =>
        Math.Clamp(animator.GetFloat(MotionNames.IdleToAim), 0f, 1f) * (1f - animator.GetFloat(HumanMotions.HoldsLow));

    public override void Pose(Pose pose, float share, double seconds, Animator animator)
    {
        var handling = HandlingAt(share);
        var (hold, weight) = HoldOf(animator, handling);
        animator.SetFloat(HumanMotions.LeftOnWeapon, 0f);
        if (weight <= 0f)
            return;
        var aims = AimOf(animator);
        var (up, aside) = (
            animator.GetFloat(MotionNames.AimUp) * aims,
            Math.Clamp(animator.GetFloat(MotionNames.AimAside), -MaxAimAside, MaxAimAside) * aims
        );
        Span<Quaternion> before = stackalloc Quaternion[pose.Rotations.Length];
        pose.Rotations.CopyTo(before);

        BendTrunk(pose, hold.Chest + handling.Chest, hold.Head + handling.Head, up, aside, aims);
        var breath = MathF.Sin((float)(seconds % 1000.0) * MathF.Tau / 3.9f);
        var neck = pose.PositionOf(Neck) + new Vector3(0f, 0.003f * breath, 0f);
        // The arms follow some of the trunk's sway, but not while aiming.
        var sway = Quaternion.Slerp(Quaternion.Identity, pose.RotationOf(Chest), (runs ? 0.7f : 0.35f) * (1f - aims));
        var frame = Quaternion.Normalize(sway * Rotated(-up, aside, 0f));

        var human = Human.Of(pose.Shape);
        var turn = hold.Rotation + handling.Rotation;
        var itemRotation = Quaternion.Normalize(frame * Rotated(turn.X, turn.Y, turn.Z));
        var position = neck + Vector3.Transform(hold.Position + handling.Offset, frame);
        if (handling.RightFree > 0f)
            position = Vector3.Lerp(position, neck + Vector3.Transform(handling.RightPosition, frame), handling.RightFree);
        Hand(pose, Sides[1], human, position, itemRotation, GripAlong, GripBack, frame, hold.Elbows, 0f);
        var left = position + Vector3.Transform(hold.Left + handling.Left, itemRotation);
        left = Vector3.Lerp(left, neck + Vector3.Transform(handling.LeftPosition, frame), handling.LeftFree);
        Hand(
            pose,
            Sides[0],
            human,
            left,
            itemRotation,
            hold.LeftAlong == default ? GripAlong : hold.LeftAlong,
            hold.LeftBack == default ? -GripBack : hold.LeftBack,
            frame,
            hold.Elbows,
            handling.LeftFree,
            hold.LeftPalm
        );
        Keep(pose, before, Sides[0], hold.LeftKeeps * (1f - handling.LeftFree));
        Keep(pose, before, Sides[1], hold.RightKeeps * (1f - handling.RightFree));
        if (weight < 1f)
            for (var i = 0; i < before.Length; i++)
                pose.Rotations[i] = Quaternion.Slerp(before[i], pose.Rotations[i], weight);
        var isThere = 1f - MathF.Min(handling.Left.Length() / OffItemDistance, 1f);
        animator.SetFloat(HumanMotions.LeftOnWeapon, weight * isThere * (1f - handling.LeftFree) * (1f - hold.LeftKeeps));
    }

    /// <summary>
    /// Turns the trunk to suit the hold and the direction of aim. The trunk keeps most of the forward bend that it has from walking or
    /// crouching. The head follows the aim.
    /// </summary>
    static void BendTrunk(Pose pose, Vector3 bend, Vector3 head, float up, float aside, float aims)
    {
        var hips = pose.Rotations[0];
        var was = pose.RotationOf(Chest);
        var spineUp = Vector3.Transform(Vector3.UnitY, was);
        var bow = MathF.Atan2(spineUp.Z, spineUp.Y) * (180f / MathF.PI);
        var steady = Rotated(bow * (1f - 0.25f * aims) + bend.X - 0.35f * up, aside * 0.7f + bend.Y, bend.Z);
        var moving = Quaternion.Normalize(was * Rotated(bend.X, bend.Y, bend.Z));
        var chest = Quaternion.Slerp(moving, steady, 0.35f + 0.65f * aims);
        var spine = Quaternion.Slerp(hips, chest, 0.5f);
        pose.Rotations[Spine] = Quaternion.Normalize(Quaternion.Conjugate(hips) * spine);
        pose.Rotations[Chest] = Quaternion.Normalize(Quaternion.Conjugate(spine) * chest);
        var looks = Rotated(head.X - up * 0.9f, aside + head.Y, head.Z);
        var neck = Quaternion.Slerp(chest, looks, 0.45f);
        pose.Rotations[Neck] = Quaternion.Normalize(Quaternion.Conjugate(chest) * neck);
        pose.Rotations[Head] = Quaternion.Normalize(Quaternion.Conjugate(neck) * looks);
    }

    /// <summary>Returns the wrist's position and the hand's rotation for a palm that closes around a point.</summary>
    internal static (Vector3 Wrist, Quaternion Turn) WristAt(Human human, float side, Vector3 position, Vector3 along, Vector3 back)
    {
        along = Vector3.Normalize(along);
        back = Vector3.Normalize(back - along * Vector3.Dot(along, back));
        return (position - (along * ToPalm - back * PalmDepth) * human.HandSize, human.HandRotation(side, along, back));
    }

    /// <summary>
    /// Closes a hand around a point. On the item, the hand turns with the item. Off the item, it stays in line with its forearm.
    /// </summary>
    static void Hand(
        Pose pose,
        Side side,
        Human human,
        Vector3 position,
        Quaternion itemRotation,
        Vector3 along,
        Vector3 back,
        Quaternion frame,
        float elbows,
        float free,
        float palm = 0f
    )
    {
        var (wrist, turn) = WristAt(
            human,
            side.Sign,
            position,
            Vector3.Transform(along, itemRotation),
            Vector3.Transform(back, itemRotation)
        );
        var elbow = Vector3.Transform(new(side.Sign * (0.35f + elbows), -1f, -0.25f), frame);
        pose.Rotations[side.Shoulder] = side.Rotated(0f, 0f, -3f);
        if (free > 0f)
            pose.PlaceHand(side, wrist, elbow, palm);
        var (lower, hand) = (pose.Rotations[side.LowerArm], pose.Rotations[side.Hand]);
        if (free < 1f)
            pose.PlaceHand(side, wrist, elbow, turn);
        if (free is > 0f and < 1f)
        {
            pose.Rotations[side.LowerArm] = Quaternion.Slerp(pose.Rotations[side.LowerArm], lower, free);
            pose.Rotations[side.Hand] = Quaternion.Slerp(pose.Rotations[side.Hand], hand, free);
        }
        pose.Rotations[side.Fingers] = side.Curled(66f);
        pose.Rotations[side.FingerTips] = side.Curled(66f);
        pose.Rotations[side.Thumb] = side.Curled(14f);
    }

    static void Keep(Pose pose, ReadOnlySpan<Quaternion> before, Side side, float share)
    {
        if (share <= 0f)
            return;
        foreach (var bone in (ReadOnlySpan<int>)[side.Shoulder, side.UpperArm, side.LowerArm, side.Hand])
            pose.Rotations[bone] = Quaternion.Slerp(pose.Rotations[bone], before[bone], share);
    }
}
