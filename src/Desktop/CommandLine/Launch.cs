using ZarnEngine;

namespace ZarnDesktop;

/// <summary>What the command line asks for.</summary>
sealed class Launch
{
    public IMode Mode { get; set; } = new PlayMode();
    public string? Scene { get; set; }
    public (int Width, int Height)? WindowSize { get; set; }
    public bool IsFullScreen { get; set; }
    public bool AssumesCard { get; set; }
    public string? DataFolder { get; set; }

    /// <summary>Null: the backend service keeps its data in the data folder.</summary>
    public string? BackendFolder { get; set; }
    public bool IsHeadless { get; set; }
    public bool HasSound { get; set; } = true;

    /// <summary>Null: scripts and benchmarks take always the same one, players a new one each time.</summary>
    public int? Seed { get; set; }
    public string? Script { get; set; }
    public bool IsRealTime { get; set; }

    /// <summary>Seconds of the game in each of the machine's.</summary>
    public double Pace { get; set; } = 1.0;

    /// <summary>In place of the one in the settings.</summary>
    public string? GameServer { get; set; }

    /// <summary>For the log: without their values, which may be secret.</summary>
    public List<string> FlagNames { get; } = [];
}
