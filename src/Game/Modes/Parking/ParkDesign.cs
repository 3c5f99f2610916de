using System.Numerics;

namespace ZarnStudios;

/// <summary>Data of a parking level: the place, the time of day, the car, its start and its bay.</summary>
public sealed record ParkDesign
{
    /// <summary>Unique ID of the level, also the name of its template.</summary>
    public required string Id { get; init; }

    public required Place Place { get; init; }
    public required TimeOfDay Hour { get; init; }

    /// <summary>Number of the car. Its item ID is "car" and this number.</summary>
    public required int Car { get; init; }

    /// <summary>Index of the body color.</summary>
    public int Paint { get; init; }

    /// <summary>Time limit: twice what a clean run takes.</summary>
    public required int Seconds { get; init; }

    /// <summary>
    /// Position and heading of the car at the start. The ground is at y = 0, paving at 0.05. The heading is in degrees, 0 along z.
    /// </summary>
    public required (Vector3 Position, float Heading) Start { get; init; }

    /// <summary>Center of the bay on the ground, and the heading, in degrees, of a car that has driven in forward.</summary>
    public required (Vector3 Position, float Heading) Bay { get; init; }

    /// <summary>Slope of the ground along the bay's heading, in degrees, positive uphill.</summary>
    public float BaySlope { get; init; }

    /// <summary>
    /// Arrows on the ground that lead to a bay that can't be seen from the start. They point along the heading, up the slope.
    /// </summary>
    public (Vector3 Position, float Heading, float Slope)[] Marks { get; init; } = [];

    /// <summary>Whether the bay lies under a low ceiling.</summary>
    public bool IsIndoors { get; init; }

    /// <summary>Difference between the width of the bay and that of the car, in meters.</summary>
    public required float Room { get; init; }

    /// <summary>Rewards for the level: experience first, then cash. They are derived from the level's position in the list.</summary>
    public GamePlayManager.GPRewardClass[] Rewards { get; init; } = [];
}
