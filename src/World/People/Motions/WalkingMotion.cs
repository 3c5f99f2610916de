using System.Numerics;
using static ZarnWorld.Distance;
using static ZarnWorld.HumanBones;

namespace ZarnWorld;

/// <summary>
/// Walks or runs at any pace in any direction, while the body faces ahead. All movement is derived from the speed of the ground under the
/// feet, so a foot that has landed doesn't slide. A cycle has two steps and begins when the right foot lands.
/// </summary>
sealed class WalkingMotion : Motion
{
    /// <summary>Minimum pace of the legs, in m/s.</summary>
    const float MinPace = 0.25f;

    /// <summary>
    /// Maximum rotation of the hips when walking diagonally, in degrees. The trunk turns back, so that it still faces ahead.
    /// </summary>
    const float MaxHipTurn = 36f;

    /// <summary>
    /// How far each foot moves forward or back when walking sideways, in meters, so that one passes in front of the other.
    /// </summary>
    const float Passing = 0.085f;

    /// <summary>Additional distance of each foot from the middle when walking sideways, in meters, so the legs hardly cross.</summary>
    const float SideSpread = 0.05f;

    /// <summary>Share by which the cycle gets shorter when walking sideways.</summary>
    const float SidewaysShortening = 0.50f;

    public override float SecondsOf(Animator animator)
    {
        var (direction, upright) = Read(animator);
        var pace = direction.Length();
        // Sideways steps have to be short: the legs are in each other's way.
        var aside = pace > 0f ? MathF.Abs(direction.X) / pace : 0f;
        return Gait.At(pace, upright).CycleSeconds * (1f - SidewaysShortening * aside * aside);
    }

    public override Vector3 SpeedOf(Animator animator) => Read(animator).Way;

    static (Vector3 Way, float Upright) Read(Animator animator)
    {
        var direction = new Vector3(animator.GetFloat(MotionNames.MovementX), 0f, animator.GetFloat(MotionNames.MovementZ));
        return (direction, animator.GetFloat(MotionNames.CrouchToStand));
    }

    public override void Pose(Pose pose, float share, double seconds, Animator animator)
    {
        var (direction, upright) = Read(animator);
        var pace = MathF.Max(direction.Length(), MinPace);
        direction = direction.LengthSquared() < 1e-6f ? Vector3.UnitZ : Vector3.Normalize(direction);
        var gait = Gait.At(pace, upright);
        var stride = pace * SecondsOf(animator);
        var slant = MaxHipTurn * 2f * direction.X * direction.Z;
        float Wave(float late, float rounds = 1f) => MathF.Cos(MathF.Tau * (share - late) * rounds);

        var (sway, turn, drop) = (gait.Sway * Wave(0.30f), gait.Turn * Wave(0.02f) * direction.Z, gait.Drop * Wave(0.33f));
        var twist = gait.Twist * Wave(0.05f) * direction.Z;
        var push = BodyLean.Read(animator);
        var (lean, side) = (
            gait.Lean * (direction.Z > 0f ? direction.Z : 0.35f * direction.Z) + push.Ahead,
            -0.5f * gait.Lean * direction.X - push.Aside
        );
        pose.Place = pose.Shape.Places[0] + push.Hips + new Vector3(sway, -gait.Dip - gait.Bounce * Wave(gait.Lowest, 2f), 0f);
        pose.Rotations[0] = Quaternion.Normalize(Rotated(lean, 0f, side) * Rotated(0f, slant - turn, drop));
        pose.Rotations[Spine] = Rotated(gait.UpperLean * 0.5f, turn * 0.9f - slant * 0.5f, -drop * 0.8f);
        pose.Rotations[Chest] = Rotated(gait.UpperLean * 0.5f - 1.5f + Wave(0f, 2f), twist - slant * 0.5f, -drop * 0.45f - side * 0.4f);
        // The head stays level and looks ahead.
        var up = lean + gait.UpperLean - 2f;
        pose.Rotations[Neck] = Rotated(-up * 0.4f, -twist * 0.5f, drop * 0.12f - side * 0.3f);
        pose.Rotations[Head] = Rotated(-up * 0.6f - Wave(0f, 2f), -twist * 0.5f, drop * 0.13f - side * 0.3f);
        foreach (var one in Sides)
        {
            var own = share + (one.Sign < 0f ? 0.5f : 0f);
            own -= MathF.Floor(own);
            Step(pose, one, own, gait, stride, direction, slant);
            Swing(pose, one, own, gait, MathF.Abs(direction.Z));
        }
        Face.Animate(pose, seconds);
        Face.Concentrate(pose, animator);
    }

    /// <summary>Swings an arm against the leg on the same side, slightly later. The elbow bends as the arm comes forward.</summary>
    static void Swing(Pose pose, Side side, float own, in Gait gait, float strength)
    {
        var (swing, late) = (-MathF.Cos(MathF.Tau * (own - 0.04f)) * strength, -MathF.Cos(MathF.Tau * (own - 0.13f)) * strength);
        pose.Rotations[side.Shoulder] = side.Rotated(0f, -4f * swing, -4f);
        var ahead = Quaternion.CreateFromAxisAngle(Vector3.UnitX, -(swing > 0f ? gait.ArmAhead : gait.ArmBack) * swing * (MathF.PI / 180f));
        // When running, the fists move toward the middle as they come forward.
        var across = gait.Elbow > 40f ? side.Rotated(0f, -14f * MathF.Max(swing, 0f) - 8f, 0f) : Quaternion.Identity;
        pose.Rotations[side.UpperArm] = Quaternion.Normalize(across * ahead * side.Rotated(0f, 0f, -20f));
        pose.Rotations[side.LowerArm] = side.Bent(gait.Elbow + gait.ElbowSwing * MathF.Max(late + 0.35f, 0f)) * side.Twisted(20f);
        pose.Rotations[side.Hand] = side.Twisted(18f);
        pose.Rotations[side.Fingers] = side.Curled(gait.Fist);
        pose.Rotations[side.FingerTips] = side.Curled(gait.Fist);
    }

    static void Step(Pose pose, Side side, float own, in Gait gait, float stride, Vector3 direction, float slant)
    {
        var stands = gait.StanceShare;
        var front = stride * stands * gait.Front;
        float toesUp;
        float ahead;
        float lift = 0f;
        float swing = 0f;
        if (own < stands)
        {
            ahead = front - stride * own;
            var left = Math.Clamp((own / stands - 0.54f) / 0.46f, 0f, 1f);
            toesUp = gait.Landing * (1f - Ease(own, 0f, 0.14f * stands)) - gait.Leaving * MathF.Pow(left, 1.7f);
        }
        else
        {
            swing = (own - stands) / (1f - stands);
            ahead = front - stride * stands + stride * stands * (swing - gait.Reach * MathF.Sin(MathF.Tau * swing));
            toesUp =
                -gait.Leaving
                + Ease(swing, 0f, 0.6f) * (gait.Leaving + 4f)
                + Ease(swing, 0.6f, 1f) * (gait.Landing - 4f)
                - gait.Flick * Arch(swing, -0.1f, 0.7f);
            lift = gait.Kick * Arch(swing, -0.12f, 0.68f) + gait.Lift * Arch(swing, 0.30f, 1.1f);
        }
        // Going backward, the ball lands first and the heel leaves last; sideways, the foot stays flat.
        toesUp *= direction.Z > 0f ? direction.Z : 0.35f * direction.Z;
        // The foot rolls over its heel while the toes are up, and otherwise over its ball: that point stays on the ground.
        var places = pose.Shape.Places;
        var (ankle, ball) = (places[side.Foot], places[side.Toes] with { Y = 0f });
        var (aside, rolled) = (Rotated(0f, slant + 6f * side.Sign, 0f), Rotated(-toesUp, 0f, 0f));
        var pivot = toesUp > 0f ? new Vector3(ankle.X, 0f, ankle.Z - 0.055f) : ball;
        var lifted = pivot + Vector3.Transform(ankle - pivot, rolled);
        // At speed, the feet land closer to the middle; going sideways, one passes in front of the other.
        var nearer = -side.Sign * (0.022f + 0.030f * Ease(gait.Pace, 1.8f, 4.2f));
        var passing = side.Sign * Passing * MathF.Abs(direction.X);
        var at =
            ball
            + Vector3.Transform(lifted - ball, aside)
            + direction * ahead
            + new Vector3(nearer * MathF.Abs(direction.Z) + side.Sign * SideSpread * direction.X * direction.X, lift, passing);
        pose.PlaceFoot(side, at, aside * rolled, Vector3.Transform(new(side.Sign * 0.10f, 0f, 1f), Rotated(0f, slant, 0f)));
        pose.Rotations[side.Toes] = Rotated(toesUp < 0f ? MathF.Max(toesUp, -60f) * (1f - 0.7f * Ease(swing, 0f, 0.4f)) : 0f, 0f, 0f);
    }

    static float Arch(float x, float from, float to)
    {
        if (x <= from || x >= to)
            return 0f;
        var height = MathF.Sin((x - from) / (to - from) * MathF.PI);
        return height * height;
    }
}
