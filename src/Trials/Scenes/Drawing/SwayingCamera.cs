using System.Numerics;

namespace ZarnTrials;

/// <summary>Looks at one point and drifts slowly from side to side, which makes reflections move.</summary>
sealed class SwayingCamera : Component
{
    const float SecondsPerSway = 14f;

    public Vector3 Place { get; set; }
    public Vector3 Target { get; set; }

    /// <summary>Maximum distance from the center to either side, in meters.</summary>
    public float Width { get; set; } = 0.8f;

    protected override void OnEnabled() => OnFrame();

    protected override void OnFrame()
    {
        Transform.Position = Place + new Vector3(MathF.Sin(Time.Now * MathF.Tau / SecondsPerSway) * Width, 0f, 0f);
        Transform.LookAt(Target);
    }
}
