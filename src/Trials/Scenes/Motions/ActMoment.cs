using System.Numerics;

namespace ZarnTrials;

/// <summary>Time within the act of one figure: in the previous frame, and now.</summary>
readonly record struct ActMoment(Animator Animator, float Before, float Now)
{
    public bool Is(float from, float to = float.PositiveInfinity) => Now >= from && Now < to;

    /// <summary>Sets a trigger in the frame in which the act reaches this time.</summary>
    public void At(float seconds, string trigger)
    {
        if (Before < seconds && Now >= seconds)
            Animator.SetTrigger(trigger);
    }

    /// <summary>Plays the motion for this speed, in m/s, after a short acceleration. The figure stays in its place.</summary>
    public void Go(float aside, float ahead)
    {
        var share = Math.Clamp(Now / 0.2f, 0f, 1f);
        Animator.SetFloat(MotionNames.MovementX, aside * share);
        Animator.SetFloat(MotionNames.MovementZ, ahead * share);
        Animator.SetFloat(MotionNames.MovementSpeed, new Vector2(aside, ahead).Length() > 2.6f ? 1f : 0f);
    }

    /// <summary>
    /// Returns a value that starts to rise from 0 to 1 at <paramref name="from"/>, and to fall back to 0 at <paramref name="to"/>. Each
    /// change takes <paramref name="change"/> seconds.
    /// </summary>
    public float Between(float from, float to, float change) =>
        Math.Clamp(MathF.Min((Now - from) / change, 1f - (Now - to) / change), 0f, 1f);

    public void Set(string name, float value) => Animator.SetFloat(name, value);
}
