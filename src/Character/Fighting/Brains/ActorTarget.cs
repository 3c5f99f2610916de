using System.Numerics;

namespace ZarnCharacter;

/// <summary>Somebody to aim at, where he was last known to be.</summary>
/// <param name="RelativeTop">From his feet, as he stands or kneels now.</param>
public readonly record struct ActorTarget(Vector3 Position, Vector3 RelativeTop, Vector3 RelativeStandingTop);
