using System.Numerics;

namespace ZarnTrials;

/// <summary>Moves back and forth along a rail.</summary>
sealed class RailTarget : Component
{
    public Vector3 From;
    public Vector3 To;

    /// <summary>Time from one end to the other.</summary>
    public float Seconds = 4f;

    protected override void OnFrame()
    {
        var share = 0.5f - 0.5f * MathF.Cos(Time.Now / Seconds * MathF.PI);
        Transform.Position = Vector3.Lerp(From, To, share);
    }
}
