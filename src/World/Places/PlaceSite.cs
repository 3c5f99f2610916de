using System.Numerics;

namespace ZarnWorld;

/// <summary>A place while it is being furnished.</summary>
public sealed record PlaceSite(Place Place, Terrain Terrain, Transform Root)
{
    /// <summary>The round; only for places that have one.</summary>
    public RoadLine Round => Place.RoundLine ?? throw new InvalidOperationException($"{Place.Name} has no road to race on.");

    /// <summary>A named part of the place, so that it can be switched on piece by piece.</summary>
    public Transform Part(string name) => new SceneObject(name, Root).Transform;

    /// <summary>Metres along the round to where it comes nearest.</summary>
    public float AlongRound(Vector2 place) =>
        Round.Samples.MinBy(sample => Vector2.DistanceSquared(new(sample.Position.X, sample.Position.Z), place)).Distance;

    /// <summary>The ground's height there, beside all roads.</summary>
    public Vector3 On(float x, float z) => new(x, Terrain.HeightAt(x, z), z);
}
