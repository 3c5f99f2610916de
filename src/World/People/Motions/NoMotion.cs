namespace ZarnWorld;

/// <summary>Leaves the body as the layers below have posed it.</summary>
class NoMotion : Motion
{
    public override float SecondsOf(Animator animator) => 1f;

    public override void Pose(Pose pose, float share, double seconds, Animator animator) { }
}
