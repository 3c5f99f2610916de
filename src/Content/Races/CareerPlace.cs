namespace ZarnContent;

/// <summary>A place of the career with its three races: easy, medium and, the other way round, hard.</summary>
/// <param name="Hours">One for each race.</param>
/// <param name="Laps">So many that a race takes two to four minutes.</param>
sealed record CareerPlace(string Title, Place Place, TimeOfDay[] Hours, int[] Laps)
{
    /// <summary>For each race three, from the back of the grid to its front.</summary>
    public required RacePrefab.VehiclesClass[][] Rivals { get; init; }

    public IEnumerable<RaceDesign> Races => RaceLevel.All.Select((level, i) => new RaceDesign
    {
        Id = $"{Place.Name} {level.Name}",
        Title = Title,
        Place = Place,
        Hour = Hours[i],
        IsBackwards = level == RaceLevel.Hard,
        Laps = Laps[i],
        RequiredPoints = level.RequiredPoints,
        Rivals = Rivals[i],
        Rewards = level.Rewards,
        BonusRewards = level.BonusRewards,
    });
}
