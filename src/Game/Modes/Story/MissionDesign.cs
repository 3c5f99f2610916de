using System.Numerics;

namespace ZarnStudios;

/// <summary>A mission of the story as data: when, from where, by which streets, and how hard.</summary>
public sealed record MissionDesign
{
    /// <summary>Unlike any other mission's; also the template's name.</summary>
    public required string Id { get; init; }
    public required TimeOfDay Hour { get; init; }
    /// <summary>Where the player stands at first, and which way he looks, degrees; none who begins at the wheel.</summary>
    public (Vector2 Place, float Heading)? Start { get; init; }
    /// <summary>Corners of blocks by column and row that his way out leads by; he finds his car at its beginning.</summary>
    public required (int Column, int Row)[] Escape { get; init; }
    /// <summary>Places off the streets through which it goes on.</summary>
    public Vector2[] Beyond { get; init; } = [];
    public RoadLine Way => CityRoute.Through(Escape, Beyond);
    /// <summary>A gap on the way, over which planks lie where it is easy.</summary>
    public CityJump? Jump { get; init; }
    /// <summary>Where his car waits, beside that way.</summary>
    public required Vector2 Car { get; init; }
    /// <summary>Who comes here has got away.</summary>
    public required Vector2 Finish { get; init; }
    /// <summary>There a lorry takes him in.</summary>
    public bool HasLorry { get; init; }
    /// <summary>Of its building, by difficulty; none where there is none.</summary>
    public StoryCrew[] Guards { get; init; } = [];
    /// <summary>Easy, medium and hard.</summary>
    public required MissionLevel[] Levels { get; init; }
}
