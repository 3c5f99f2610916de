using System.Numerics;

namespace ZarnWorld;

/// <summary>How a body leans into a change of speed or direction. The lean doesn't move the feet.</summary>
/// <param name="Ahead">Forward lean, in degrees.</param>
/// <param name="Aside">Lean to the right, in degrees.</param>
/// <param name="Hips">Offset of the hips, in meters.</param>
readonly record struct BodyLean(float Ahead, float Aside, Vector3 Hips)
{
    /// <summary>How far the hips move with the lean, in meters per degree.</summary>
    const float Along = 0.004f;

    /// <summary>How far the hips go down, in meters per degree.</summary>
    const float Down = 0.0025f;

    /// <summary>Share of the lean that remains while aiming.</summary>
    const float Aiming = 0.4f;

    public static BodyLean Read(Animator animator)
    {
        var share = 1f - (1f - Aiming) * Math.Clamp(animator.GetFloat(MotionNames.IdleToAim), 0f, 1f);
        var (ahead, aside) = (animator.GetFloat(MotionNames.LeanZ) * share, animator.GetFloat(MotionNames.LeanX) * share);
        return new(ahead, aside, new(aside * Along, -MathF.Sqrt(ahead * ahead + aside * aside) * Down, ahead * Along));
    }
}
