using System.Numerics;

namespace ZarnCharacter;

/// <summary>A noise or a sign that somebody may notice.</summary>
/// <param name="Range">Metres.</param>
/// <param name="Object">What made it.</param>
/// <param name="Actor">Who made it, if anybody did.</param>
/// <param name="IsDirect">Made by the actor himself, not by something that he caused.</param>
public readonly record struct GeneratedAlert(
    Vector3 Position,
    float Range,
    AlertType Type,
    bool IsHostile,
    SceneObject? Object,
    BaseActor? Actor,
    bool IsDirect
);
