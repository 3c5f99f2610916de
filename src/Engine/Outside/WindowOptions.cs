namespace ZarnEngine;

/// <summary>How the window opens; without a size it takes the one remembered from the last time.</summary>
public sealed record WindowOptions
{
    public (int Width, int Height)? Size { get; init; }
    public bool IsFullScreen { get; init; }

    /// <summary>Draws as on a real graphics card, however long that takes here.</summary>
    public bool AssumesCard { get; init; }

    /// <summary>Where the window can't open: is told why, in words, and must end the program.</summary>
    public required Action<string> Refuse { get; init; }
}
