namespace ZarnStudios;

/// <summary>A race as data: where, when, which way round, against whom and for what.</summary>
public sealed record RaceDesign
{
    /// <summary>Unlike any other race's; also the template's name.</summary>
    public required string Id { get; init; }
    public required string Title { get; init; }
    public required Place Place { get; init; }
    public required TimeOfDay Hour { get; init; }
    public bool IsBackwards { get; init; }
    public required int Laps { get; init; }

    /// <summary>Performance points that the career pages ask for.</summary>
    public int RequiredPoints { get; init; }

    /// <summary>Three, from the back of the grid to its front.</summary>
    public required RacePrefab.VehiclesClass[] Rivals { get; init; }

    /// <summary>Multiplies a calm driver's speed: 1.25 asks for all that their cars hold.</summary>
    public required float RivalsSpeed { get; init; }

    /// <summary>For each place, the winner's first: cash, gold, experience.</summary>
    public required GamePlayManager.GPRewardClass[][] Rewards { get; init; }

    /// <summary>By place, drawn by chance; none is empty.</summary>
    public required GamePlayManager.GPBonusRewardClass[][] BonusRewards { get; init; }
}
