namespace ZarnEngine;

/// <summary>A shape in the simulation that knows its collider.</summary>
interface IColliderShape
{
    Collider Collider { get; }
}
