using System.Numerics;

namespace ZarnTrials;

/// <summary>Goes to and fro on its rail.</summary>
sealed class RailTarget : Component
{
    public Vector3 From,
        To;

    /// <summary>Seconds from end to end.</summary>
    public float Seconds = 4f;

    protected override void OnFrame()
    {
        var share = 0.5f - 0.5f * MathF.Cos(Time.Now / Seconds * MathF.PI);
        Transform.Position = Vector3.Lerp(From, To, share);
    }
}
