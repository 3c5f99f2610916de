namespace ZarnWorld;

/// <summary>The hands are empty and move with the rest of the body.</summary>
sealed class EmptyMotion : NoMotion
{
    public override void Pose(Pose pose, float share, double seconds, Animator animator) =>
        animator.SetFloat(HumanMotions.LeftOnWeapon, 0f);
}
