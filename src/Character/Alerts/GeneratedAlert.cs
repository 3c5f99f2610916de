using System.Numerics;

namespace ZarnCharacter;

/// <summary>A noise or another sign that characters may notice.</summary>
/// <param name="Range">In meters.</param>
/// <param name="Object">The object that caused it.</param>
/// <param name="Actor">The actor that caused it, if any.</param>
/// <param name="IsDirect">Whether the actor made the noise itself, instead of something that it hit or set off.</param>
public readonly record struct GeneratedAlert(
    Vector3 Position,
    float Range,
    AlertType Type,
    bool IsHostile,
    SceneObject? Object,
    BaseActor? Actor,
    bool IsDirect
);
