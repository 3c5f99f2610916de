using ZarnNetwork;

namespace ZarnTrials;

/// <summary>A whole game that a script plays at a game server, as somebody at home would.</summary>
sealed class PlayedGame : OwnProgram
{
    const string Arrived = "Arrived: ";

    readonly GameServerAddress server;

    public PlayedGame(GameServerAddress server, string name)
        : base(name)
    {
        (this.server, Name) = (server, name);
        // Nobody tells him how to play.
        File.WriteAllText(Path.Combine(Folder, "preferences.json"), """{ "tutorial_level": 13 }""");
    }

    public string Name { get; }

    /// <summary>0 once the script was played to its end without a fault.</summary>
    public int? ExitCode => IsAlive ? null : Process?.ExitCode;

    /// <summary>Who came in at the races that he has seen, in their order, with the time.</summary>
    public string[] Arrivals =>
        [
            .. Lines
                .Where(static line => line.Contains(Arrived, StringComparison.Ordinal))
                .Select(static line => line[(line.IndexOf(Arrived, StringComparison.Ordinal) + Arrived.Length)..]),
        ];

    /// <summary>What he was told and what went wrong.</summary>
    public string[] Troubles =>
        [
            .. Lines
                .Where(static line =>
                    line.Contains(" Error ", StringComparison.Ordinal) || line.Contains("Warning", StringComparison.Ordinal)
                )
                .Distinct()
                .Take(10),
        ];

    /// <summary>The script has come to <c>state HERE</c>.</summary>
    public bool IsThere => File.Exists(StateFile);
    string StateFile => Path.Combine(Folder, "there.json");

    public void Play(string script)
    {
        File.Delete(StateFile);
        script = script.Replace("state HERE", $"state {StateFile}", StringComparison.Ordinal);
        var file = Path.Combine(Folder, "played.script");
        File.WriteAllText(file, script);
        Start("--headless", "--no-audio", "--real-time", "--game-server", server.ToString(), "--script", file);
        Process!.OutputDataReceived += static (_, _) => { };
        Process.BeginOutputReadLine();
    }
}
