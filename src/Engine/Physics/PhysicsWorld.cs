namespace ZarnEngine;

/// <summary>The simulated world of the running game: bodies, colliders, triggers, wheels.</summary>
public sealed class PhysicsWorld
{
    internal void ShowTruePoses() { }
    internal void Step(float seconds) { }
    internal void BlendPoses(float fraction) { }
}
