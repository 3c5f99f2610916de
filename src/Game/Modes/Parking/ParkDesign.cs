using System.Numerics;

namespace ZarnStudios;

/// <summary>A parking level as data: where, when, with which car, from where into which bay.</summary>
public sealed record ParkDesign
{
    /// <summary>Unlike any other level's; also the template's name.</summary>
    public required string Id { get; init; }
    public required Place Place { get; init; }
    public required TimeOfDay Hour { get; init; }

    /// <summary>"car" and this is its item.</summary>
    public required int Car { get; init; }

    /// <summary>Index of a body colour.</summary>
    public int Paint { get; init; }

    /// <summary>Twice what a clean run takes.</summary>
    public required int Seconds { get; init; }

    /// <summary>On the ground of the place, which lies at the world's origin: paving is 5 cm high. Degrees, 0 looks along z.</summary>
    public required (Vector3 Position, float Heading) Start { get; init; }

    /// <summary>Its middle on the ground; a car that has driven in forwards looks along the heading, degrees.</summary>
    public required (Vector3 Position, float Heading) Bay { get; init; }

    /// <summary>Degrees that the ground of the bay rises along its heading.</summary>
    public float BaySlope { get; init; }

    /// <summary>Arrows on the ground to a bay that can't be seen from the start; they point along the heading, up the slope.</summary>
    public (Vector3 Position, float Heading, float Slope)[] Marks { get; init; } = [];

    /// <summary>The bay lies under a low ceiling.</summary>
    public bool IsIndoors { get; init; }

    /// <summary>Metres that the bay is wider than the car.</summary>
    public required float Room { get; init; }

    /// <summary>Experience first, then cash. They follow from the level's place in the list.</summary>
    public GamePlayManager.GPRewardClass[] Rewards { get; init; } = [];
}
