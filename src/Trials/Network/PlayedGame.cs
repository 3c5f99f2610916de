using ZarnNetwork;

namespace ZarnTrials;

/// <summary>A complete game that a script plays on a game server, like a player at home.</summary>
sealed class PlayedGame : OwnProgram
{
    /// <summary>Script that enters the open city.</summary>
    public const string ToCity = """
        until garageReady = 1 200
        wait 0.5
        click "RACE"
        wait 0.5
        click "FREE DRIVE"
        wait 0.5
        click "DRIVE"
        until driving = 1 200
        state HERE
        """;

    const string Arrived = "Arrived: ";

    readonly GameServerAddress server;

    public PlayedGame(GameServerAddress server, string name)
        : base(name)
    {
        this.server = server;
        Name = name;
        // Skip the tutorial.
        File.WriteAllText(Path.Combine(Folder, "preferences.json"), """{ "tutorial_level": 13 }""");
    }

    public string Name { get; }

    /// <summary>Null while the script runs, and 0 if it has finished without a fault.</summary>
    public int? ExitCode => IsAlive ? null : Process?.ExitCode;

    /// <summary>Finishers of the races that this player has seen, in order and with their times.</summary>
    public string[] Arrivals =>
        [
            .. Lines
                .Where(static line => line.Contains(Arrived, StringComparison.Ordinal))
                .Select(static line => line[(line.IndexOf(Arrived, StringComparison.Ordinal) + Arrived.Length)..]),
        ];

    /// <summary>The first ten distinct warnings and errors in the game's log.</summary>
    public string[] Troubles =>
        [
            .. Lines
                .Where(static line =>
                    line.Contains(" Error ", StringComparison.Ordinal) || line.Contains("Warning", StringComparison.Ordinal)
                )
                .Distinct()
                .Take(10),
        ];

    /// <summary>True once the script has reached <c>state HERE</c>.</summary>
    public bool IsThere => File.Exists(StateFile);

    string StateFile => Path.Combine(Folder, "there.json");

    public void Play(string script)
    {
        File.Delete(StateFile);
        // Only this run's log counts.
        if (Directory.Exists(LogFolder))
            Directory.Delete(LogFolder, recursive: true);
        script = script.Replace("state HERE", $"state {StateFile}", StringComparison.Ordinal);
        var file = Path.Combine(Folder, "played.script");
        File.WriteAllText(file, script);
        Start("--headless", "--no-audio", "--real-time", "--game-server", server.ToString(), "--script", file);
        Process!.OutputDataReceived += static (_, _) => { };
        Process.BeginOutputReadLine();
    }
}
