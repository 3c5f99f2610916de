namespace Nimbo;

/// <summary>The numbers by which players and clans are ranked.</summary>
public static class StatisticNames
{
    // The service counts these; nobody can write them.
    public const string Experience = "PlayerExp";
    public const string RacesWon = nameof(RacesWon);

    /// <summary>Begins anew with the week of the tasks.</summary>
    public const string RacesWonThisWeek = nameof(RacesWonThisWeek);
    public const string Kilometres = nameof(Kilometres);
    public const string MinutesPlayed = nameof(MinutesPlayed);
    public const string ParkingLevels = nameof(ParkingLevels);

    /// <summary>Seconds; the lowest is the best.</summary>
    public const string StoryTime = nameof(StoryTime);

    /// <summary>The game adds to it after each race.</summary>
    public const string RacesFinished = nameof(RacesFinished);
}
