using System.Numerics;

namespace ZarnEngine;

/// <summary>What a body does while a state lasts: code that poses it for any moment.</summary>
public abstract class Motion
{
    /// <summary>How long one round takes, with the parameters as they are.</summary>
    public abstract float SecondsOf(Animator animator);

    /// <param name="pose">As the layers below have left it; at rest in the first one.</param>
    /// <param name="share">How far the round is, 0..1.</param>
    /// <param name="seconds">Since this animator began, never the same for two of them: for what must not repeat.</param>
    public abstract void Pose(Pose pose, float share, double seconds, Animator animator);

    /// <summary>How the motion carries the body on, metres a second in the body's own space.</summary>
    public virtual Vector3 SpeedOf(Animator animator) => Vector3.Zero;

    /// <summary>How it carries the body on between two moments of one round: for motions that don't go evenly, or turn.</summary>
    public virtual RootStep StepOf(Animator animator, float from, float to) =>
        new(SpeedOf(animator) * (SecondsOf(animator) * (to - from)), 0f);
}
