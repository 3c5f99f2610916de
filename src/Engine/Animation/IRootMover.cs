namespace ZarnEngine;

/// <summary>
/// A component beside an <see cref="Animator"/> that carries the body on by itself: it is called each frame in place of the
/// animator's own moving, whether <see cref="Animator.ApplyRootMotion"/> is set or not.
/// </summary>
public interface IRootMover
{
    void MoveRoot(Animator animator);
}
