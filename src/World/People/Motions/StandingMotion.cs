using System.Numerics;
using static ZarnWorld.HumanBones;

namespace ZarnWorld;

/// <summary>
/// Stands at ease: shifts the weight from leg to leg, sometimes rests a hand on the hip, breathes, looks around, and blinks. With something
/// in the hands, the feet are farther apart. Crouched, one knee nearly touches the ground.
/// </summary>
/// <param name="hides">Whether the character crouches behind something low, as small as possible.</param>
sealed class StandingMotion(bool hides = false) : Motion
{
    /// <summary>Average time on one leg, in seconds.</summary>
    const double LegSeconds = 8.0;

    const float ChangeSeconds = 1.3f;

    /// <summary>Probability that a hand rests on the hip while the weight is on one leg.</summary>
    const double HipChance = 0.45;

    const float ToHipSeconds = 0.9f;

    /// <summary>How far the hips go down when crouched, in meters.</summary>
    const float Crouched = 0.40f;

    /// <summary>How far the hips go down when hiding, in meters.</summary>
    const float Hidden = 0.64f;

    public override float SecondsOf(Animator animator) => 10f;

    public override void Pose(Pose pose, float share, double seconds, Animator animator)
    {
        var ready = MathF.Max(
            animator.GetFloat(MotionNames.IdleToAim),
            0.6f
                * (
                    animator.GetFloat(MotionNames.BodyValues[1])
                    + animator.GetFloat(MotionNames.BodyValues[2])
                    + animator.GetFloat(MotionNames.BodyValues[3])
                )
        );
        var low = Distance.Ease(1f - animator.GetFloat(MotionNames.CrouchToStand), 0f, 1f);
        var weight = WeightAt(seconds) * (1f - 0.8f * MathF.Max(low, ready)); // -1 on the left leg, 1 on the right
        var breath = MathF.Sin((float)(seconds % 1000.0) * MathF.Tau / 3.9f);
        var slow = MathF.Sin((float)(seconds % 1000.0) * 0.37f);
        var bow = low * (hides ? 56f : 20f);
        var down = 0.012f + 0.020f * ready * (1f - low) + low * (hides ? Hidden : Crouched);
        var push = BodyLean.Read(animator);
        pose.Place = pose.Shape.Places[0] + push.Hips + new Vector3(weight * 0.032f, -down, 0.004f * slow - 0.05f * low - 0.02f * ready);
        pose.Rotations[0] =
            Rotated(push.Ahead, 0f, -push.Aside)
            * Rotated(bow * 0.35f + 5f * ready * (1f - low), weight * 2f + 10f * ready * (1f - low), weight * 4.2f);
        pose.Rotations[Spine] = Rotated(bow * 0.35f - 1f + 0.4f * breath, -weight * 1f - 5f * ready * (1f - low), -weight * 5.0f);
        pose.Rotations[Chest] = Rotated(bow * 0.30f + 1f - 0.9f * breath, -weight + 1.5f * slow - 5f * ready * (1f - low), -weight * 1.2f);
        pose.Rotations[Neck] = Rotated(2f - bow * 0.4f, 0f, weight * 0.6f);
        pose.Rotations[Head] = Rotated(-2f - bow * 0.45f + 0.4f * breath - 0.7f * push.Ahead, 3f * slow, weight * 1.4f);
        foreach (var side in Sides)
        {
            PlaceLeg(pose, side, weight, ready, low);
            HangArm(pose, side, 0.6f * breath + (1f - (weight * side.Sign + 1f) / 2f) * 2f + 30f * low);
            if (low > 0f)
                RestArm(pose, side, low);
            else if (HipAt(seconds, side) is > 0f and var onHip)
                PutHandOnHip(pose, side, onHip * MathF.Max(1f - 3f * ready, 0f));
        }
        pose.Face[Face.Happy] = 0.55f * MathF.Max(1f - 2f * ready, 0f);
        Face.Animate(pose, seconds);
        Face.Concentrate(pose, animator);
    }

    /// <summary>
    /// Places a leg. With something in the hands, or crouched, the left foot is ahead. When crouched, the right foot stands on its ball.
    /// </summary>
    void PlaceLeg(Pose pose, Side side, float weight, float ready, float low)
    {
        var bears = (weight * side.Sign + 1f) / 2f;
        var (rest, ball) = (pose.Shape.Places[side.Foot], pose.Shape.Places[side.Toes] with { Y = 0f });
        float toesDown;
        if (side.Sign > 0f)
            toesDown = low * (hides ? 62f : 52f);
        else
            toesDown = low * (hides ? 16f : 0f);
        var foot = side.Rotated(0f, 9f - 2f * bears + 8f * ready, 0f) * Rotated(toesDown, 0f, 0f);
        var ahead = -side.Sign * (0.09f * ready * (1f - low) + 0.20f * low) + (1f - bears) * 0.02f;
        var apart = 0.012f + 0.035f * ready + 0.03f * low;
        var position = ball + Vector3.Transform(rest - ball, Rotated(toesDown, 0f, 0f)) + new Vector3(side.Sign * apart, 0f, ahead);
        pose.PlaceFoot(side, position, foot, new(side.Sign * (0.18f + 0.25f * low), 0f, 1f));
        pose.Rotations[side.Toes] = Rotated(-toesDown, 0f, 0f);
    }

    static float WeightAt(double seconds)
    {
        var round = Math.Floor(seconds / LegSeconds);
        var into = (float)(seconds - round * LegSeconds) - (float)Face.Hash(round) * 2f;
        var share = Distance.Ease(into, 0f, ChangeSeconds);
        return (round % 2.0 == 0.0 ? 1f : -1f) * (share * 2f - 1f);
    }

    /// <summary>
    /// Returns how close the hand is to the hip, from 0 (hanging) to 1 (on the hip). Only the hand on the side that bears less weight goes
    /// there.
    /// </summary>
    static float HipAt(double seconds, Side side)
    {
        var round = Math.Floor(seconds / LegSeconds);
        if (Face.Hash(round + 0.3) > HipChance || round % 2.0 == 0.0 != side.Sign < 0f)
            return 0f;
        var into = (float)(seconds - round * LegSeconds);
        return Distance.Ease(into, 0.2f, 0.2f + ToHipSeconds) * Distance.Ease((float)LegSeconds - into, 0f, ToHipSeconds);
    }

    static void PutHandOnHip(Pose pose, Side side, float share)
    {
        if (share <= 0f)
            return;
        var human = Human.Of(pose.Shape);
        var (upper, lower, hand) = (pose.Rotations[side.UpperArm], pose.Rotations[side.LowerArm], pose.Rotations[side.Hand]);
        var wrist = new Vector3(side.Sign * (human.IsWoman ? 0.196f : 0.214f), 1.045f, -0.015f) + pose.Place - pose.Shape.Places[0];
        pose.PlaceHand(
            side,
            wrist,
            new(side.Sign, -0.1f, -0.45f),
            human.HandRotation(side.Sign, Vector3.Normalize(new(-0.42f * side.Sign, -0.42f, 0.80f)), new(side.Sign, 0.25f, 0.40f))
        );
        pose.Rotations[side.UpperArm] = Quaternion.Slerp(upper, pose.Rotations[side.UpperArm], share);
        pose.Rotations[side.LowerArm] = Quaternion.Slerp(lower, pose.Rotations[side.LowerArm], share);
        pose.Rotations[side.Hand] = Quaternion.Slerp(hand, pose.Rotations[side.Hand], share);
    }

    /// <summary>Lets an arm hang beside the hip, elbow and fingers slightly bent.</summary>
    static void HangArm(Pose pose, Side side, float forwards)
    {
        pose.Rotations[side.Shoulder] = side.Rotated(0f, 0f, -4f);
        pose.Rotations[side.UpperArm] = side.Rotated(-forwards, 0f, -25f);
        pose.Rotations[side.LowerArm] = side.Rotated(0f, 0f, -6f) * side.Bent(19f) * side.Twisted(22f);
        pose.Rotations[side.Hand] = side.Twisted(20f);
        pose.Rotations[side.Fingers] = side.Curled(14f);
        pose.Rotations[side.FingerTips] = side.Curled(16f);
    }

    /// <summary>Rests the wrist on the knee.</summary>
    static void RestArm(Pose pose, Side side, float low)
    {
        pose.Rotations[side.Shoulder] = side.Rotated(0f, 0f, -4f);
        var knee = pose.PositionOf(side.LowerLeg) + new Vector3(-side.Sign * 0.05f, 0.09f, -0.04f);
        var (upper, lower) = (pose.Rotations[side.UpperArm], pose.Rotations[side.LowerArm]);
        pose.PlaceHand(side, Vector3.Lerp(pose.PositionOf(side.Hand), knee, low), new(side.Sign, -0.4f, -0.5f), 25f);
        // The elbow turns outward on the way.
        var share = Distance.Ease(low, 0f, 0.8f);
        pose.Rotations[side.UpperArm] = Quaternion.Slerp(upper, pose.Rotations[side.UpperArm], share);
        pose.Rotations[side.LowerArm] = Quaternion.Slerp(lower, pose.Rotations[side.LowerArm], share);
        pose.Rotations[side.Fingers] = side.Curled(24f * low);
        pose.Rotations[side.FingerTips] = side.Curled(24f * low);
    }
}
