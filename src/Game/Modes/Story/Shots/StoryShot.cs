using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// A camera shot before a mission begins: the camera's path and the point it looks at, in meters relative to a building or the player.
/// </summary>
/// <param name="Site">Building that the shot is relative to; null for the player.</param>
public sealed record StoryShot(CitySite? Site, float Seconds, Vector3[] Way, Vector3 Seen, float FieldOfView = 46f)
{
    /// <summary>Circles the player and ends where the player's own camera stands.</summary>
    public static readonly StoryShot BehindWalker = new(
        null,
        2.4f,
        [new(-1.7f, 1.1f, 2.1f), new(-2.1f, 1.6f, -0.4f), new(0.3f, 1.8f, -2.9f)],
        new(0f, 1.45f, 0.6f),
        54f
    );
}
