using System.Numerics;

namespace ZarnKit;

/// <summary>Rotates its object clockwise, even while the game is paused.</summary>
public sealed class Spinning : Component
{
    public float DegreesPerSecond { get; set; } = 300f;

    protected override void OnFrame() => Transform.Rotate(new Vector3(0f, 0f, -DegreesPerSecond * Time.UnscaledDelta));
}
