using System.Numerics;

namespace ZarnCharacter;

/// <summary>What is known of an enemy, and how well.</summary>
/// <param name="Actor">None where only a noise is known.</param>
/// <param name="Cover">The one that he hides behind, as far as is known.</param>
/// <param name="Time">Seconds of the game, when he was there.</param>
/// <param name="IsActual">The place was observed, not guessed.</param>
public readonly record struct Sighting(
    BaseActor? Actor,
    Vector3 Position,
    Cover? Cover,
    float Time,
    bool IsVisible = false,
    bool IsHeard = false,
    bool IsActual = true
);
