using System.Numerics;

namespace ZarnEngine;

public sealed partial class Animator
{
    /// <summary>
    /// The three bones of each limb, in the order of <see cref="Limb"/>, and the direction of its elbow or knee, in the body's local space.
    /// </summary>
    static readonly (string Upper, string Lower, string End, Vector3 Joint)[] Limbs =
    [
        ("LeftUpperArm", "LeftLowerArm", "LeftHand", new(-0.55f, -0.8f, -0.25f)),
        ("RightUpperArm", "RightLowerArm", "RightHand", new(0.55f, -0.8f, -0.25f)),
        ("LeftUpperLeg", "LeftLowerLeg", "LeftFoot", new(-0.12f, 0.25f, 1f)),
        ("RightUpperLeg", "RightLowerLeg", "RightFoot", new(0.12f, 0.25f, 1f)),
    ];

    /// <summary>Maximum angle that neck and head turn, in degrees. Beyond it, the chest would have to help.</summary>
    const float MaxLookAngle = 70f;

    /// <summary>
    /// Distance from a limb's end to its goal, in meters, within which the elbow or knee keeps the direction of the pose.
    /// </summary>
    const float NearGoal = 0.25f;

    /// <summary>Distance from a limb's end to its goal, in meters, beyond which the elbow or knee points in its usual direction.</summary>
    const float FarGoal = 0.45f;

    /// <summary>
    /// Minimum distance, in meters, of an elbow or knee from the straight line between the limb's ends. If it's closer, its direction is
    /// unreliable.
    /// </summary>
    const float MinBend = 0.015f;

    struct Goal
    {
        public Vector3 Position;
        public Quaternion Rotation;
        public float PositionWeight;
        public float RotationWeight;
    }

    [Runtime]
    readonly Goal[] goals = new Goal[Limbs.Length];

    /// <summary>Rotations of the bones of both legs in the last frame.</summary>
    [Runtime]
    readonly Quaternion[] legs = new Quaternion[6];

    [Runtime]
    IGoalSetter[]? goalSetters;

    [Runtime]
    Vector3 lookAt;

    [Runtime]
    float lookAtWeight;

    // ---- Goals, which remain until they are changed ----

    public void SetGoalPosition(Limb limb, Vector3 position, float weight = 1f) =>
        (goals[(int)limb].Position, goals[(int)limb].PositionWeight) = (position, weight);

    public void SetGoalRotation(Limb limb, Quaternion rotation, float weight = 1f) =>
        (goals[(int)limb].Rotation, goals[(int)limb].RotationWeight) = (rotation, weight);

    public void SetLookAt(Vector3 position, float weight = 1f) => (lookAt, lookAtWeight) = (position, weight);

    /// <summary>Whether the stretched limb can reach the position.</summary>
    public bool CanReach(Limb limb, Vector3 position)
    {
        var (upperName, lowerName, endName, _) = Limbs[(int)limb];
        if (
            !Avatar
            || Avatar.Find(upperName) is not { } upper
            || Avatar.Find(lowerName) is not { } lower
            || Avatar.Find(endName) is not { } end
        )
            return false;
        var length = Vector3.Distance(upper.Position, lower.Position) + Vector3.Distance(lower.Position, end.Position);
        return Vector3.Distance(upper.Position, position) < length;
    }

    protected internal override void OnLateFrame()
    {
        if (!Avatar)
            return;
        goalSetters ??= SceneObject.Components.OfType<IGoalSetter>().ToArray();
        foreach (var setter in goalSetters)
            setter.SetGoals(this);
        if (lookAtWeight > 0f)
            Look(Avatar);
        for (var i = 0; i < goals.Length; i++)
            if (goals[i].PositionWeight > 0f || goals[i].RotationWeight > 0f)
                Reach(Avatar, Limbs[i], goals[i]);
        for (var i = (int)Limb.LeftFoot; i < Limbs.Length; i++)
            LimitLegTurn(Avatar, i);
        hasJumped = false;
    }

    /// <summary>Limits how fast the joints of a leg turn, whatever the ground demands.</summary>
    void LimitLegTurn(Skeleton body, int limb)
    {
        var (upper, lower, end, _) = Limbs[limb];
        var first = (limb - (int)Limb.LeftFoot) * 3;
        LimitTurn(ref legs[first], body.Find(upper));
        LimitTurn(ref legs[first + 1], body.Find(lower));
        LimitTurn(ref legs[first + 2], body.Find(end));
    }

    void LimitTurn(ref Quaternion seen, Transform? bone)
    {
        if (!bone)
            return;
        var (now, maxAngle) = (bone.LocalRotation, MaxTurnSpeed * Time.Delta);
        var cosine = MathF.Min(MathF.Abs(Quaternion.Dot(seen, now)), 1f);
        if (!hasJumped && seen != default && maxAngle < MathF.PI && cosine < MathF.Cos(maxAngle / 2f))
            bone.LocalRotation = now = Quaternion.Slerp(seen, now, maxAngle / (2f * MathF.Acos(cosine)));
        seen = now;
    }

    /// <summary>Splits the turn between neck and head.</summary>
    void Look(Skeleton body)
    {
        TurnTowards(body.Find("Neck"), 0.35f);
        TurnTowards(body.Find("Head"), 1f);

        void TurnTowards(Transform? bone, float share)
        {
            if (!bone)
                return;
            var direction = Vector3.Normalize(lookAt - bone.Position);
            var ahead = Transform.Forward;
            var angle = MathF.Acos(Math.Clamp(Vector3.Dot(ahead, direction), -1f, 1f)) * (180f / MathF.PI);
            if (angle > MaxLookAngle)
                direction = Vector3.Normalize(Vector3.Lerp(ahead, direction, MaxLookAngle / angle));
            var wanted = Rotations.Look(direction, Transform.Up);
            bone.Rotation = Quaternion.Slerp(bone.Rotation, wanted, share * lookAtWeight);
        }
    }

    /// <summary>Returns the direction in which the elbow or knee points. Small corrections of a pose don't change it.</summary>
    static Vector3 PoleOf(Vector3 root, Vector3 middle, Vector3 end, Vector3 target, Vector3 usual)
    {
        var direction = end - root;
        var aside = middle - root - direction * (Vector3.Dot(middle - root, direction) / MathF.Max(direction.LengthSquared(), 1e-6f));
        var share =
            Math.Clamp((FarGoal - Vector3.Distance(end, target)) / (FarGoal - NearGoal), 0f, 1f)
            * Math.Clamp(aside.Length() / MinBend, 0f, 1f);
        return share <= 0f ? usual : Vector3.Lerp(usual, Vector3.Normalize(aside), share);
    }

    void Reach(Skeleton body, (string Upper, string Lower, string End, Vector3 Joint) limb, in Goal goal)
    {
        if (body.Find(limb.Upper) is not { } upper || body.Find(limb.Lower) is not { } lower || body.Find(limb.End) is not { } end)
            return;
        var rotation = end.Rotation;
        if (goal.PositionWeight > 0f)
        {
            var target = Vector3.Lerp(end.Position, goal.Position, goal.PositionWeight);
            TwoBones.Bend(
                upper,
                lower,
                end,
                target,
                PoleOf(upper.Position, lower.Position, end.Position, target, Transform.TransformDirection(limb.Joint))
            );
        }
        end.Rotation = Quaternion.Slerp(rotation, goal.Rotation == default ? rotation : goal.Rotation, goal.RotationWeight);
    }
}
