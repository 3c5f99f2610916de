namespace ZarnEngine;

/// <summary>Effects over the finished picture. One that is absent is not part of this look.</summary>
public sealed class PictureEffects : Component
{
    /// <summary>-1 bulges in, 1 out.</summary>
    public float? LensDistortion { get; set; }
    /// <summary>Colour fringes at the edges, 0..1.</summary>
    public float? ChromaticAberration { get; set; }
}
