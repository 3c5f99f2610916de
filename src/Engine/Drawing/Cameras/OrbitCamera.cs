namespace ZarnEngine;

/// <summary>Circles what it follows, by two axes that the game and the player's pointer turn.</summary>
public sealed class OrbitCamera : VirtualCamera
{
    /// <summary>Degrees around the followed thing; 0 is behind it.</summary>
    public float Horizontal { get; set; }
    /// <summary>Degrees above the horizon.</summary>
    public float Vertical { get; set; }
    /// <summary>Metres.</summary>
    public float Distance { get; set; } = 6f;
}
