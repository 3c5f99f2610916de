using System.Numerics;

namespace ZarnWorld;

/// <summary>A place while its scenery is being added.</summary>
public sealed record PlaceSite(Place Place, Terrain Terrain, Transform Root)
{
    /// <summary>The circuit. Throws if the place has none.</summary>
    public RoadLine Round => Place.RoundLine ?? throw new InvalidOperationException($"{Place.Name} has no road to race on.");

    /// <summary>Creates a named part of the place. The objects in it are activated one after another.</summary>
    public Transform Part(string name) => new SceneObject(name, Root).Transform;

    /// <summary>Returns the distance along the circuit, in meters, to the point that is nearest to the given position.</summary>
    public float AlongRound(Vector2 position) => Round.DistanceAt(position);

    /// <summary>The point on the ground at these coordinates, which must be off the roads.</summary>
    public Vector3 OnGround(float x, float z) => new(x, Terrain.HeightAt(x, z), z);
}
