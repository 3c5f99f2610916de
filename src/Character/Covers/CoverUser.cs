using System.Numerics;

namespace ZarnCharacter;

/// <param name="Position">Where he stands, or will stand.</param>
public readonly record struct CoverUser(BaseActor Actor, Vector3 Position);
