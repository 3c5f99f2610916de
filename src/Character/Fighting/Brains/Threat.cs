using System.Numerics;

namespace ZarnCharacter;

/// <summary>An enemy, and where he is.</summary>
public readonly record struct Threat(BaseActor? Actor, Vector3 Position);
