using System.Numerics;

namespace ZarnWorld;

/// <summary>An object in the city that is loaded and unloaded with its cell.</summary>
/// <param name="Heading">In degrees.</param>
public readonly record struct CityThing(SceneryModel Model, Vector3 Foot, float Heading, float Scale = 1f)
{
    /// <summary>Whether the object is a house, which can also be seen from a distance.</summary>
    public bool IsHouse { get; init; }

    /// <summary>Cars and groups of people follow the slope of the street; everything else stands upright.</summary>
    public Quaternion Rotation =>
        ParkedCars.Models.Contains(Model) || Crowd.Groups.Contains(Model)
            ? CityLand.OnSlope(Foot, Heading)
            : Rotations.FromEuler(0f, Heading, 0f);

    /// <summary>Whether the solid part of the object covers this place.</summary>
    public bool Covers(Vector2 position)
    {
        var solid = Model.Solid.GetValueOrDefault();
        var own =
            Vector3.Transform(new Vector3(position.X, Foot.Y, position.Y) - Foot, Quaternion.Inverse(Rotation)) / Scale - solid.Center;
        return MathF.Abs(own.X) < solid.Extents.X && MathF.Abs(own.Z) < solid.Extents.Z;
    }
}
