using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

/// <summary>Turns a picture of the interface while something is underway.</summary>
public sealed class Spinner : Component
{
    public float DegreesPerSecond { get; set; } = -240f;

    protected override void OnFrame() => Transform.Rotate(new Vector3(0f, 0f, DegreesPerSecond * Time.UnscaledDelta));
}
