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

    /// <summary>In seconds. The lowest value ranks first.</summary>
    public const string StoryTime = nameof(StoryTime);

    /// <summary>Written by the game after each race. The service counts all other statistics itself.</summary>
    public const string RacesFinished = nameof(RacesFinished);
}
