using System.Numerics;

namespace ZarnKit;

/// <summary>Turns its object clockwise, also while the game's time stands still.</summary>
public sealed class Turning : Component
{
    public float DegreesPerSecond { get; set; } = 300f;

    protected override void OnFrame() => Transform.Rotate(new Vector3(0f, 0f, -DegreesPerSecond * Time.UnscaledDelta));
}
