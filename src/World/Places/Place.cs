using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// A place to race or park, as data: its roads, the land around them, and the scenery. It's always built at the world's origin, so the next
/// race there can use it again.
/// </summary>
public sealed class Place : IScenery
{
    readonly Lazy<RoadLine?> round;

    public Place() => round = new(() => Round.Length > 0 ? new RoadLine(Round, isClosed: true) : null);

    public required string Name { get; init; }

    /// <summary>Extent of the land and everything on it. Only x and z count.</summary>
    public required Bounds Area { get; init; }
    public Landscape Land { get; init; } = new();

    /// <summary>Null to keep the fog and the light as the time of day sets them.</summary>
    public Haze? Haze { get; init; }

    /// <summary>Level building plots, at the height of each box's center.</summary>
    public IReadOnlyList<Bounds> Plots { get; init; } = [];

    /// <summary>The closed circuit that races run on, in either direction. Empty for places that are only for parking.</summary>
    public RoadPoint[] Round { get; init; } = [];

    /// <summary>Other roads, which aren't closed.</summary>
    public IReadOnlyList<RoadPoint[]> SideRoads { get; init; } = [];

    /// <summary>Distance from the circuit's first point to the start line, in meters.</summary>
    public float StartLineAt { get; init; }

    /// <summary>Distances from the start line to the other checkpoints, in meters.</summary>
    public float[] CheckpointsAt { get; init; } = [];

    /// <summary>Distance from the circuit's first point to where the place is photographed, in meters.</summary>
    public float PhotoAt { get; init; }

    /// <summary>Areas that a car can't get out of, such as below a bridge or beyond the last wall.</summary>
    public IReadOnlyList<Bounds> DeadEnds { get; init; } = [];

    /// <summary>Adds everything except roads and land.</summary>
    public required Action<PlaceSite> Furnish { get; init; }

    /// <summary>The circuit as a line, created on first use.</summary>
    public RoadLine? RoundLine => round.Value;

    /// <summary>Builds the land, roads, and scenery below the root. Takes about a second, so call it on another thread.</summary>
    public void Build(Transform root)
    {
        RoadLine[] sideLines = [.. SideRoads.Select(points => new RoadLine(points, isClosed: false))];
        RoadLine[] all = RoundLine is { } line ? [line, .. sideLines] : sideLines;
        var terrain = new Terrain(Area, Land, Plots, all);
        terrain.Build().Transform.SetParent(root);
        foreach (var one in all)
            RoadBuilder.Build("Road", one, terrain).Transform.SetParent(root);
        if (RoundLine is not null)
            GridMarks.Paint(new SceneObject("Grid marks", root).Transform, this);
        Furnish(new(this, terrain, root));
    }
}
