using System.Numerics;
using static ZarnWorld.Distance;
using static ZarnWorld.HumanBones;

namespace ZarnWorld;

/// <summary>
/// A walk whose feet stay where they stand: the heel lands, the foot rolls over the ball, and everything above follows from
/// that. A round is two steps and begins when the right heel lands.
/// </summary>
sealed class WalkingMotion(float speed) : Motion
{
    /// <summary>Seconds of two steps at the pace it was made for.</summary>
    const float Round = 1.06f;
    /// <summary>Of the round, each foot stands.</summary>
    const float Stands = 0.61f;
    /// <summary>Degrees: toes up at landing, heel up at leaving.</summary>
    const float Landing = 19f, Leaving = 50f;

    public override float SecondsOf(Animator animator) => Round;
    public override Vector3 SpeedOf(Animator animator) => new(0f, 0f, speed);

    public override void Pose(Pose pose, float share, double seconds, Animator animator)
    {
        var isWoman = ReferenceEquals(pose.Shape, Human.Woman.Shape);
        float Wave(float late, float rounds = 1f) => MathF.Cos(MathF.Tau * (share - late) * rounds);

        // Lowest just after each landing; sideways over the foot that stands.
        var (dip, sway) = (-0.034f - 0.018f * Wave(0.055f, 2f), 0.020f * Wave(0.30f));
        var turn = (isWoman ? 7f : 5f) * Wave(0.02f);
        var drop = (isWoman ? 5f : 3f) * Wave(0.33f);
        var lag = 6.5f * Wave(0.05f);
        pose.Place = pose.Shape.Places[0] + new Vector3(sway, dip, 0f);
        pose.Rotations[0] = Turned(3f, -turn, drop);
        pose.Rotations[Spine] = Turned(1f, turn * 0.9f, -drop * 0.8f);
        pose.Rotations[Chest] = Turned(-2f + Wave(0f, 2f), lag, -drop * 0.45f);
        // The head stays level and looks ahead.
        pose.Rotations[Neck] = Turned(0f, -lag * 0.5f, drop * 0.12f);
        pose.Rotations[Head] = Turned(-2f - Wave(0f, 2f), -lag * 0.5f, drop * 0.13f);
        foreach (var side in Sides)
        {
            var own = share + (side.Sign < 0f ? 0.5f : 0f);
            own -= MathF.Floor(own);
            Step(pose, side, own, sway);
            Swing(pose, side, own, isWoman);
        }
        Face.Live(pose, seconds);
    }

    /// <summary>Against its own leg and a little late; the elbow bends on the way forward.</summary>
    static void Swing(Pose pose, Side side, float own, bool isWoman)
    {
        var (swing, late) = (-MathF.Cos(MathF.Tau * (own - 0.04f)), -MathF.Cos(MathF.Tau * (own - 0.13f)));
        pose.Rotations[side.Shoulder] = side.Turned(0f, -4f * swing, -4f);
        var forwards = Quaternion.CreateFromAxisAngle(Vector3.UnitX, -(swing > 0f ? 22f : 16f) * swing * (MathF.PI / 180f));
        pose.Rotations[side.UpperArm] = Quaternion.Normalize(forwards * side.Turned(0f, 0f, isWoman ? -22f : -20f));
        pose.Rotations[side.LowerArm] = side.Bent(14f + 15f * MathF.Max(late + 0.35f, 0f)) * side.Twisted(20f);
        pose.Rotations[side.Hand] = side.Twisted(18f);
        pose.Rotations[side.Fingers] = side.Curled(22f);
        pose.Rotations[side.FingerTips] = side.Curled(20f);
    }

    void Step(Pose pose, Side side, float own, float sway)
    {
        var stride = speed * Round;
        var front = stride * Stands * 0.47f;
        float toesUp, ahead, lift = 0f;
        if (own < Stands)
        {
            ahead = front - stride * own;
            toesUp = Landing * (1f - Ease(own, 0f, 0.085f)) - Leaving * MathF.Pow(Math.Clamp((own - 0.33f) / (Stands - 0.33f), 0f, 1f),
                1.7f);
        }
        else
        {
            var way = (own - Stands) / (1f - Stands);
            ahead = front - stride * Stands + stride * Stands * (way - 0.13f * MathF.Sin(MathF.Tau * way));
            toesUp = -Leaving + Ease(way, 0f, 0.55f) * (Leaving + 4f) + Ease(way, 0.6f, 1f) * (Landing - 4f);
            lift = 0.045f * Arch(way, -0.12f, 0.62f) + 0.014f * Arch(way, 0.45f, 1.1f);
        }
        // The foot turns about its heel while the toes are up, else about its ball: that point stays on the ground.
        var places = pose.Shape.Places;
        var (ankle, ball) = (places[side.Foot], places[side.Toes]);
        var foot = side.Turned(-toesUp, 6f, 0f);
        var pivot = toesUp > 0f ? new Vector3(ankle.X, 0f, ankle.Z - 0.055f) : ball with { Y = 0f };
        var at = pivot + Vector3.Transform(ankle - pivot, foot)
            + new Vector3(-side.Sign * 0.022f + sway * 0.15f * (own < Stands ? 0f : 1f), lift, ahead);
        pose.PlaceFoot(side, at, foot, new(side.Sign * 0.10f, 0f, 1f));
        pose.Rotations[side.Toes] = Turned(toesUp < 0f ? toesUp * (own < Stands ? 1f : 0.75f) : 0f, 0f, 0f);
    }

    static float Arch(float x, float from, float to)
    {
        if (x <= from || x >= to) return 0f;
        var height = MathF.Sin((x - from) / (to - from) * MathF.PI);
        return height * height;
    }
}
