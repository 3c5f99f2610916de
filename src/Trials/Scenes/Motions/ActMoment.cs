using System.Numerics;

namespace ZarnTrials;

/// <summary>Where one figure is in its act.</summary>
readonly record struct ActMoment(Animator Animator, float Before, float Now)
{
    public bool Is(float from, float to = float.PositiveInfinity) => Now >= from && Now < to;

    /// <summary>In the frame that passes this moment.</summary>
    public void At(float seconds, string trigger)
    {
        if (Before < seconds && Now >= seconds)
            Animator.SetTrigger(trigger);
    }

    /// <summary>As soon as a body gets up its speed.</summary>
    public void Go(float aside, float ahead)
    {
        var share = Math.Clamp(Now / 0.2f, 0f, 1f);
        Animator.SetFloat(MotionNames.MovementX, aside * share);
        Animator.SetFloat(MotionNames.MovementZ, ahead * share);
        Animator.SetFloat(MotionNames.MovementSpeed, new Vector2(aside, ahead).Length() > 2.6f ? 1f : 0f);
    }

    /// <summary>Upwards to 1 in a time, and down again after another.</summary>
    public float Between(float from, float to, float change) =>
        Math.Clamp(MathF.Min((Now - from) / change, 1f - (Now - to) / change), 0f, 1f);

    public void Set(string name, float value) => Animator.SetFloat(name, value);
}
