namespace ZarnEngine;

/// <summary>
/// A component next to an <see cref="Animator"/> that applies the root motion in its place. It is called each frame, whether
/// <see cref="Animator.ApplyRootMotion"/> is set or not.
/// </summary>
public interface IRootMover
{
    void MoveRoot(Animator animator);
}
