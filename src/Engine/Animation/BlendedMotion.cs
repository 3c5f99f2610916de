using System.Numerics;

namespace ZarnEngine;

/// <summary>Goes over from one motion to the next as a parameter rises. All of them keep the same step.</summary>
public sealed class BlendedMotion(string parameter, params (float At, Motion Motion)[] motions) : Motion
{
    [Runtime] Pose? second;

    public override float SecondsOf(Animator animator)
    {
        var (low, high, share) = Find(animator);
        return low.SecondsOf(animator) * (1f - share) + high.SecondsOf(animator) * share;
    }

    public override Vector3 SpeedOf(Animator animator)
    {
        var (low, high, share) = Find(animator);
        return Vector3.Lerp(low.SpeedOf(animator), high.SpeedOf(animator), share);
    }

    public override void Pose(Pose pose, float share, double seconds, Animator animator)
    {
        var (low, high, way) = Find(animator);
        low.Pose(pose, share, seconds, animator);
        if (way <= 0f) return;
        if (second?.Shape != pose.Shape) second = new(pose.Shape);
        second!.Rest();
        high.Pose(second, share, seconds, animator);
        pose.Approach(second, way);
    }

    (Motion Low, Motion High, float Share) Find(Animator animator)
    {
        var value = animator.GetFloat(parameter);
        for (var i = 1; i < motions.Length; i++)
        {
            if (value >= motions[i].At) continue;
            var share = Math.Clamp((value - motions[i - 1].At) / (motions[i].At - motions[i - 1].At), 0f, 1f);
            return (motions[i - 1].Motion, motions[i].Motion, share);
        }
        return (motions[^1].Motion, motions[^1].Motion, 0f);
    }
}
