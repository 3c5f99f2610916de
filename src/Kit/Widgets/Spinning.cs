namespace ZarnKit;

/// <summary>Rotates its object clockwise, even while the game is paused.</summary>
public sealed class Spinning : Component
{
    public float DegreesPerSecond { get; set; } = 300f;

    /// <remarks>The angle follows from the clock. So the spinners of two covers on top of each other look like one.</remarks>
    protected override void OnFrame()
    {
        var turned = Time.ExactNow * DegreesPerSecond % 360.0;
        Transform.LocalEulerAngles = new(0f, 0f, -(float)turned);
    }
}
