using System.Numerics;

namespace ZarnWorld;

/// <summary>Something that stands in the city and comes and goes with its cell.</summary>
/// <param name="Heading">Degrees.</param>
public readonly record struct CityThing(SceneryModel Model, Vector3 Foot, float Heading, float Scale = 1f)
{
    /// <summary>A wall to the street: seen from afar as well.</summary>
    public bool IsHouse { get; init; }
}
