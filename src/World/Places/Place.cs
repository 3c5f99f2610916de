using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// A place to race or to park, as data: its roads, the land around them and what stands there. It is made at the
/// world's origin, whatever is raced on it, so that the next race there finds it standing.
/// </summary>
public sealed class Place : IScenery
{
    readonly Lazy<RoadLine?> round;

    public Place() => round = new(() => Round.Length > 0 ? new RoadLine(Round, isClosed: true) : null);

    public required string Name { get; init; }

    /// <summary>The land with everything on it; only its x and z count.</summary>
    public required Bounds Area { get; init; }
    public Landscape Land { get; init; } = new();

    /// <summary>None where the air is clear.</summary>
    public Haze? Haze { get; init; }

    /// <summary>Level ground to build on, at the height of each box's centre.</summary>
    public IReadOnlyList<Bounds> Plots { get; init; } = [];

    /// <summary>The closed road that races run on, either way. None where one only parks.</summary>
    public RoadPoint[] Round { get; init; } = [];

    /// <summary>Open roads beside it.</summary>
    public IReadOnlyList<RoadPoint[]> SideRoads { get; init; } = [];

    /// <summary>Metres from the round's first point to the start line.</summary>
    public float StartLineAt { get; init; }

    /// <summary>Metres from the start line to the checkpoints behind it.</summary>
    public float[] CheckpointsAt { get; init; } = [];

    /// <summary>Metres from the round's first point to where pictures of the place are taken.</summary>
    public float BestBendAt { get; init; }

    /// <summary>Where no car comes back by itself: below a bridge, behind the last wall.</summary>
    public IReadOnlyList<Bounds> DeadEnds { get; init; } = [];

    /// <summary>Puts everything there that isn't road or land.</summary>
    public required Action<PlaceSite> Furnish { get; init; }

    /// <summary>The round as a line; made when first asked for.</summary>
    public RoadLine? RoundLine => round.Value;

    /// <summary>Lays land and roads below the root and furnishes them. Takes a second or so: meant for another thread.</summary>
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
