using System.Numerics;

namespace ZarnEngine;

public sealed partial class Animator
{
    /// <summary>
    /// The three bones of each limb, in the order of <see cref="Limb"/>, and where
    /// its joint points, in the body's space.
    /// </summary>
    static readonly (string Upper, string Lower, string End, Vector3 Joint)[] Limbs =
    [
        ("LeftUpperArm", "LeftLowerArm", "LeftHand", new(-0.55f, -0.8f, -0.25f)),
        ("RightUpperArm", "RightLowerArm", "RightHand", new(0.55f, -0.8f, -0.25f)),
        ("LeftUpperLeg", "LeftLowerLeg", "LeftFoot", new(-0.12f, 0.25f, 1f)),
        ("RightUpperLeg", "RightLowerLeg", "RightFoot", new(0.12f, 0.25f, 1f)),
    ];

    /// <summary>Degrees: further round the chest has to help.</summary>
    const float FarthestLook = 70f;

    /// <summary>Metres from a limb's end to its goal: nearer than the first it only corrects the pose, beyond the second it leaves
    /// it.</summary>
    const float NearGoal = 0.25f,
        FarGoal = 0.45f;

    /// <summary>Metres that a joint is off the straight line before it tells where it points.</summary>
    const float LeastBend = 0.015f;

    struct Goal
    {
        public Vector3 Position;
        public Quaternion Rotation;
        public float PositionWeight,
            RotationWeight;
    }

    [Runtime]
    readonly Goal[] goals = new Goal[Limbs.Length];

    /// <summary>How the bones of both legs were turned in the last picture.</summary>
    [Runtime]
    readonly Quaternion[] legs = new Quaternion[6];

    [Runtime]
    IGoalSetter[]? goalSetters;

    [Runtime]
    Vector3 lookAt;

    [Runtime]
    float lookAtWeight;

    // ---- Goals hold until they are changed ----

    public void SetGoalPosition(Limb limb, Vector3 position, float weight = 1f) =>
        (goals[(int)limb].Position, goals[(int)limb].PositionWeight) = (position, weight);

    public void SetGoalRotation(Limb limb, Quaternion rotation, float weight = 1f) =>
        (goals[(int)limb].Rotation, goals[(int)limb].RotationWeight) = (rotation, weight);

    public void SetLookAt(Vector3 position, float weight = 1f) => (lookAt, lookAtWeight) = (position, weight);

    /// <summary>With the arm or leg stretched.</summary>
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
            KeepLegUp(Avatar, i);
        hasJumped = false;
    }

    /// <summary>Whatever the ground asks of a leg, its joints turn no faster than others.</summary>
    void KeepLegUp(Skeleton body, int limb)
    {
        var (upper, lower, end, _) = Limbs[limb];
        var first = (limb - (int)Limb.LeftFoot) * 3;
        KeepUp(ref legs[first], body.Find(upper));
        KeepUp(ref legs[first + 1], body.Find(lower));
        KeepUp(ref legs[first + 2], body.Find(end));
    }

    void KeepUp(ref Quaternion seen, Transform? bone)
    {
        if (!bone)
            return;
        var (now, most) = (bone.LocalRotation, FastestTurn * Time.Delta);
        var cosine = MathF.Min(MathF.Abs(Quaternion.Dot(seen, now)), 1f);
        if (!hasJumped && seen != default && most < MathF.PI && cosine < MathF.Cos(most / 2f))
            bone.LocalRotation = now = Quaternion.Slerp(seen, now, most / (2f * MathF.Acos(cosine)));
        seen = now;
    }

    /// <summary>Neck and head share the turn.</summary>
    void Look(Skeleton body)
    {
        TurnTowards(body.Find("Neck"), 0.35f);
        TurnTowards(body.Find("Head"), 1f);

        void TurnTowards(Transform? bone, float share)
        {
            if (!bone)
                return;
            var way = Vector3.Normalize(lookAt - bone.Position);
            var ahead = Transform.Forward;
            var angle = MathF.Acos(Math.Clamp(Vector3.Dot(ahead, way), -1f, 1f)) * (180f / MathF.PI);
            if (angle > FarthestLook)
                way = Vector3.Normalize(Vector3.Lerp(ahead, way, FarthestLook / angle));
            var wanted = Rotations.Look(way, Transform.Up);
            bone.Rotation = Quaternion.Slerp(bone.Rotation, wanted, share * lookAtWeight);
        }
    }

    /// <summary>Who corrects a pose by a little keeps its elbow or knee where it points.</summary>
    static Vector3 JointOf(Vector3 root, Vector3 middle, Vector3 end, Vector3 target, Vector3 usual)
    {
        var way = end - root;
        var aside = middle - root - way * (Vector3.Dot(middle - root, way) / MathF.Max(way.LengthSquared(), 1e-6f));
        var share =
            Math.Clamp((FarGoal - Vector3.Distance(end, target)) / (FarGoal - NearGoal), 0f, 1f)
            * Math.Clamp(aside.Length() / LeastBend, 0f, 1f);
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
                JointOf(upper.Position, lower.Position, end.Position, target, Transform.TransformDirection(limb.Joint))
            );
        }
        end.Rotation = Quaternion.Slerp(rotation, goal.Rotation == default ? rotation : goal.Rotation, goal.RotationWeight);
    }
}
