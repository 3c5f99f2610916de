namespace ZarnEngine;

/// <summary>
/// A component next to an <see cref="Animator"/> that applies the root motion instead of the animator. It's called each frame, whether or
/// not <see cref="Animator.ApplyRootMotion"/> is set.
/// </summary>
public interface IRootMover
{
    void MoveRoot(Animator animator);
}
