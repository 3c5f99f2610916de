namespace ZarnEngine;

/// <summary>How the window opens. Without a size, it opens as large as the last time.</summary>
public sealed record WindowOptions
{
    public (int Width, int Height)? Size { get; init; }
    public bool IsFullScreen { get; init; }

    /// <summary>Color of the window until the first picture.</summary>
    public Color Background { get; init; }

    /// <summary>Whether to draw as if there were a real graphics card, however slow that is on this machine.</summary>
    public bool AssumesCard { get; init; }

    /// <summary>Called with the reason if the window can't open. Must end the program.</summary>
    public required Action<string> Refuse { get; init; }
}
