using System.Numerics;
using static ZarnWorld.HumanBones;

namespace ZarnWorld;

/// <summary>Stands at ease: the weight on one leg, then on the other, breathing, looking about, blinking.</summary>
sealed class StandingMotion : Motion
{
    /// <summary>Seconds on one leg; sometimes a little more, sometimes less.</summary>
    const double OnOneLeg = 8.0;
    const float ChangeSeconds = 1.3f;

    public override float SecondsOf(Animator animator) => 10f;

    public override void Pose(Pose pose, float share, double seconds, Animator animator)
    {
        var weight = WeightAt(seconds); // -1 on the left leg, 1 on the right
        var breath = MathF.Sin((float)(seconds % 1000.0) * MathF.Tau / 3.9f);
        var slow = MathF.Sin((float)(seconds % 1000.0) * 0.37f);
        pose.Place = pose.Shape.Places[0] + new Vector3(weight * 0.026f, -0.012f, 0.004f * slow);
        pose.Rotations[0] = Turned(0f, weight * 2f, weight * 3.0f);
        pose.Rotations[Spine] = Turned(-1f + 0.4f * breath, -weight * 1f, -weight * 3.4f);
        pose.Rotations[Chest] = Turned(1f - 0.9f * breath, -weight + 1.5f * slow, -weight * 1.2f);
        pose.Rotations[Neck] = Turned(2f, 0f, weight * 0.6f);
        pose.Rotations[Head] = Turned(-2f + 0.4f * breath, 3f * slow, weight * 1.4f);
        foreach (var side in Sides)
        {
            var bears = (weight * side.Sign + 1f) / 2f;
            var rest = pose.Shape.Places[side.Foot];
            var foot = side.Turned(0f, 9f - 2f * bears, 0f);
            pose.PlaceFoot(side, rest + new Vector3(side.Sign * 0.012f, 0f, (1f - bears) * 0.02f), foot, new(side.Sign * 0.18f, 0f, 1f));
            HangArm(pose, side, 0.6f * breath + (1f - bears) * 2f);
        }
        pose.Face[Face.Happy] = 0.55f;
        Face.Live(pose, seconds);
    }

    static float WeightAt(double seconds)
    {
        var round = Math.Floor(seconds / OnOneLeg);
        var into = (float)(seconds - round * OnOneLeg) - (float)Face.Unlike(round) * 2f;
        var way = Distance.Ease(into, 0f, ChangeSeconds);
        return (round % 2.0 == 0.0 ? 1f : -1f) * (way * 2f - 1f);
    }

    /// <summary>Beside the hip, elbow and fingers a little bent.</summary>
    public static void HangArm(Pose pose, Side side, float forwards)
    {
        pose.Rotations[side.Shoulder] = side.Turned(0f, 0f, -4f);
        pose.Rotations[side.UpperArm] = side.Turned(-forwards, 0f, -20f);
        pose.Rotations[side.LowerArm] = side.Bent(15f) * side.Twisted(22f);
        pose.Rotations[side.Hand] = side.Twisted(20f);
        pose.Rotations[side.Fingers] = side.Curled(14f);
        pose.Rotations[side.FingerTips] = side.Curled(16f);
    }
}
