namespace Nimbo;

/// <summary>Statistics that rank players and clans.</summary>
public static class StatisticNames
{
    // The service counts these. Clients can't write them.
    public const string Experience = "PlayerExp";
    public const string RacesWon = nameof(RacesWon);

    /// <summary>Restarts each week, together with the weekly tasks.</summary>
    public const string RacesWonThisWeek = nameof(RacesWonThisWeek);

    public const string Kilometres = nameof(Kilometres);
    public const string MinutesPlayed = nameof(MinutesPlayed);
    public const string ParkingLevels = nameof(ParkingLevels);

    /// <summary>The player's best time, in seconds.</summary>
    public const string StoryTime = nameof(StoryTime);

    /// <summary>Counted separately after each race, because the player's tasks count only races that were won.</summary>
    public const string RacesFinished = nameof(RacesFinished);
}
