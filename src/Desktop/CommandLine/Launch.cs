using ZarnEngine;

namespace ZarnDesktop;

/// <summary>The options from the command line.</summary>
sealed class Launch
{
    public IMode Mode { get; set; } = new PlayMode();
    public string? Scene { get; set; }
    public (int Width, int Height)? WindowSize { get; set; }
    public bool IsFullScreen { get; set; }
    public bool AssumesCard { get; set; }
    public string? DataFolder { get; set; }

    /// <summary>If null, the backend service keeps its data in the data folder.</summary>
    public string? BackendFolder { get; set; }
    public bool IsHeadless { get; set; }
    public bool HasSound { get; set; } = true;

    /// <summary>If null, stepped runs such as scripts always use the same seed, and all other runs use a random one.</summary>
    public int? Seed { get; set; }
    public string? Script { get; set; }
    public bool IsRealTime { get; set; }

    /// <summary>Seconds of game time per second of real time.</summary>
    public double Pace { get; set; } = 1.0;

    /// <summary>Replaces the game server in the settings.</summary>
    public string? GameServer { get; set; }

    /// <summary>The flags to log. Their values are left out, because they may be secret.</summary>
    public List<string> FlagNames { get; } = [];
}
