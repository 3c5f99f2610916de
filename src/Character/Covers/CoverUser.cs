using System.Numerics;

namespace ZarnCharacter;

/// <param name="Position">Where the actor is, or will be.</param>
public readonly record struct CoverUser(BaseActor Actor, Vector3 Position);
