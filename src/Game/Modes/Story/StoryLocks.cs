namespace ZarnStudios;

/// <summary>Which missions are open at which difficulty. Of each the hardest one is stored: "e", "m" or "h".</summary>
public static class StoryLocks
{
    static readonly string[] letters = ["e", "m", "h"];

    /// <summary>None for a mission that is still closed, all three for "h".</summary>
    public static int CountOpen(string? letter) => Array.IndexOf(letters, letter) + 1;

    /// <param name="unlocked">As the cloud save tells them: "1_e".</param>
    public static int CountOpen(IEnumerable<string> unlocked, int mission) =>
        CountOpen(
            unlocked.Select(static entry => entry.Split('_')).FirstOrDefault(entry => entry[0] == mission.ToString())?.ElementAtOrDefault(1)
        );

    /// <summary>A win opens the same mission one harder, and the next one as hard as this one was. Whoever wins at the hardest has
    /// both.</summary>
    /// <param name="missions">How many there are.</param>
    public static IEnumerable<(int Mission, string Letter)> OpenedBy(int mission, int difficulty, int missions)
    {
        if (difficulty < 0 || difficulty + 1 >= letters.Length)
            yield break;
        yield return (mission, letters[difficulty + 1]);
        if (mission < missions)
            yield return (mission + 1, letters[difficulty]);
    }
}
