using System.Numerics;

namespace ZarnWorld;

/// <summary>Something that stands in the city and comes and goes with its cell.</summary>
/// <param name="Heading">Degrees.</param>
public readonly record struct CityThing(SceneryModel Model, Vector3 Foot, float Heading, float Scale = 1f)
{
    /// <summary>A wall to the street: seen from afar as well.</summary>
    public bool IsHouse { get; init; }

    /// <summary>Cars and groups of people lean as the street does; all else stands upright.</summary>
    public Quaternion Rotation =>
        ParkedCars.Models.Contains(Model) || Crowd.Groups.Contains(Model)
            ? CityLand.OnSlope(Foot, Heading)
            : Rotations.FromEuler(0f, Heading, 0f);

    /// <summary>What is solid of it stands there.</summary>
    public bool Covers(Vector2 place)
    {
        var solid = Model.Solid.GetValueOrDefault();
        var own = Vector3.Transform(new Vector3(place.X, Foot.Y, place.Y) - Foot, Quaternion.Inverse(Rotation)) / Scale - solid.Centre;
        return MathF.Abs(own.X) < solid.Extents.X && MathF.Abs(own.Z) < solid.Extents.Z;
    }
}
