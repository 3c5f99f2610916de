using System.Numerics;

namespace ZarnWorld;

/// <summary>How a body throws itself into a change of its way, over feet that stay where they are.</summary>
/// <param name="Ahead">Degrees.</param>
/// <param name="Aside">Degrees to the right.</param>
/// <param name="Hips">Metres that they go along, and down.</param>
readonly record struct Weight(float Ahead, float Aside, Vector3 Hips)
{
    /// <summary>Metres for a degree.</summary>
    const float Along = 0.004f,
        Down = 0.0025f;

    /// <summary>The share that is left while he aims.</summary>
    const float Aiming = 0.4f;

    public static Weight Read(Animator animator)
    {
        var share = 1f - (1f - Aiming) * Math.Clamp(animator.GetFloat(MotionNames.IdleToAim), 0f, 1f);
        var (ahead, aside) = (animator.GetFloat(MotionNames.LeanZ) * share, animator.GetFloat(MotionNames.LeanX) * share);
        return new(ahead, aside, new(aside * Along, -MathF.Sqrt(ahead * ahead + aside * aside) * Down, ahead * Along));
    }
}
