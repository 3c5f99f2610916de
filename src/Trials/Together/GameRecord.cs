namespace ZarnTrials;

/// <summary>Everything that one game has presented, in order.</summary>
sealed class GameRecord(string player, IReadOnlyList<Appearance> appearances)
{
    public string Player { get; } = player;

    public Moments Moments { get; } = MomentsOf(appearances);

    /// <summary>Moments at which the game presented something that another one simulates.</summary>
    public Moments InCompany { get; } = MomentsOf(appearances.Where(static one => !one.IsSimulated));

    /// <summary>The appearances of each car and person.</summary>
    public ILookup<uint, Appearance> Subjects { get; } = appearances.ToLookup(static one => one.Id);

    /// <summary>Reads a file of <see cref="AppearanceRecorder"/>. Its name is the player's.</summary>
    public static GameRecord Read(string file)
    {
        var name = Path.GetFileNameWithoutExtension(file);
        var lines = File.ReadAllText(file).Split('\n')[..^1]; // The last line may be cut off, because the game was killed.
        return new(char.ToUpperInvariant(name[0]) + name[1..], [.. lines.Select(Appearance.Read)]);
    }

    static Moments MomentsOf(IEnumerable<Appearance> appearances) => new(appearances.Select(static one => (one.Time, false)).Distinct());
}
