namespace ZarnStudios;

/// <summary>What the player reads of each mission.</summary>
static class MissionCards
{
    static readonly (string Title, string Text)[] texts =
    [
        ("POLICE BASE", "Friends behind bars, a fast car outside"),
        ("BANK JOB", "In, out, and away through the city"),
        ("THE LAST RUN", "One night, every road"),
    ];

    /// <param name="mission">1 is the first.</param>
    public static string TitleOf(int mission) => texts.ElementAtOrDefault(mission - 1).Title ?? "";
    public static string TextOf(int mission) => texts.ElementAtOrDefault(mission - 1).Text ?? "";
    public static string PhotoOf(int mission) => $"story-{mission}";
}
