using System.Numerics;

namespace ZarnTrials;

/// <summary>Flies in circles around a point, bobbing up and down.</summary>
sealed class Circling : Component
{
    public Vector3 Center { get; set; }
    public float Radius { get; set; } = 3f;
    public float SecondsPerRound { get; set; } = 3.2f;

    protected override void OnEnabled() => OnFrame();

    protected override void OnFrame()
    {
        var angle = Time.Now * MathF.Tau / SecondsPerRound;
        var (sin, cos) = MathF.SinCos(angle);
        Transform.Position = Center + new Vector3(sin * Radius, MathF.Sin(angle * 2.5f) * 0.35f, cos * Radius);
    }
}
