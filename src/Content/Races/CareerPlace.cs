namespace ZarnContent;

/// <summary>A place of the career with its three races: easy, medium and, the other way round, hard.</summary>
/// <param name="Classes">Letters of the classes that the races are for.</param>
/// <param name="Hours">One for each race.</param>
/// <param name="Laps">So many that a race takes one to four minutes: the first reward comes soon.</param>
sealed record CareerPlace(string Title, Place Place, string[] Classes, TimeOfDay[] Hours, int[] Laps)
{
    /// <summary>For each race three, from the back of the grid to its front.</summary>
    public required RacePrefab.VehiclesClass[][] Rivals { get; init; }

    /// <summary>How hard each race is: the speed of its rivals, of a calm driver's.</summary>
    public required float[] RivalsSpeeds { get; init; }

    RaceLevel[] Levels => [RaceLevel.Easy(Classes[0]), RaceLevel.Medium(Classes[1]), RaceLevel.Hard(Classes[2])];

    public IEnumerable<RaceDesign> Races =>
        Levels.Select(
            (level, i) =>
                new RaceDesign
                {
                    Id = $"{Place.Name} {level.Name}",
                    Title = Title,
                    Place = Place,
                    Hour = Hours[i],
                    IsBackwards = i == Levels.Length - 1,
                    Laps = Laps[i],
                    RequiredPoints = level.RequiredPoints,
                    Rivals = Rivals[i],
                    RivalsSpeed = RivalsSpeeds[i],
                    Rewards = level.Rewards,
                    BonusRewards = level.BonusRewards,
                }
        );
}
