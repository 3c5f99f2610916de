namespace ZarnEngine;

/// <summary>A piece of the simulated world that knows the collider it was made for.</summary>
interface IColliderShape
{
    Collider Collider { get; }
}
