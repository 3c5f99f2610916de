using System.Numerics;

namespace ZarnEngine;

/// <summary>What a body does during a state: code that calculates the pose for any time.</summary>
public abstract class Motion
{
    /// <summary>Returns the duration of one cycle with the current parameters.</summary>
    public abstract float SecondsOf(Animator animator);

    /// <param name="pose">The result of the previous layers; in the first layer, the rest pose.</param>
    /// <param name="share">Point in the cycle, 0 to 1.</param>
    /// <param name="seconds">Time of the animator, for movements that must not repeat. It starts at a random value.</param>
    public abstract void Pose(Pose pose, float share, double seconds, Animator animator);

    /// <summary>Root motion in m/s, in the body's space.</summary>
    public virtual Vector3 SpeedOf(Animator animator) => Vector3.Zero;

    /// <summary>Returns the root motion between two points of one cycle. Override it for motions with a varying speed or a turn.</summary>
    public virtual RootStep StepOf(Animator animator, float from, float to) =>
        new(SpeedOf(animator) * (SecondsOf(animator) * (to - from)), 0f);
}
