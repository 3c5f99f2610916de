namespace ZarnStudios;

/// <summary>
/// Determines which missions are unlocked at which difficulty. For each mission, only the hardest unlocked difficulty is stored: "e", "m"
/// or "h".
/// </summary>
public static class StoryLocks
{
    static readonly string[] letters = ["e", "m", "h"];

    /// <summary>Returns the number of unlocked difficulties: none for a locked mission, three for "h".</summary>
    public static int CountOpen(string? letter) => Array.IndexOf(letters, letter) + 1;

    /// <param name="unlocked">Entries as in the cloud save, such as "1_e".</param>
    public static int CountOpen(IEnumerable<string> unlocked, int mission) =>
        CountOpen(
            unlocked.Select(static entry => entry.Split('_')).FirstOrDefault(entry => entry[0] == mission.ToString())?.ElementAtOrDefault(1)
        );

    /// <summary>
    /// Returns what a win unlocks: the same mission at the next difficulty, and the next mission at the current difficulty. A win at the
    /// hardest difficulty unlocks nothing more.
    /// </summary>
    /// <param name="missions">Number of missions.</param>
    public static IEnumerable<(int Mission, string Letter)> OpenedBy(int mission, int difficulty, int missions)
    {
        if (difficulty < 0 || difficulty + 1 >= letters.Length)
            yield break;
        yield return (mission, letters[difficulty + 1]);
        if (mission < missions)
            yield return (mission + 1, letters[difficulty]);
    }
}
