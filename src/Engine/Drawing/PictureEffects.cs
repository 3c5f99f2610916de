namespace ZarnEngine;

/// <summary>Effects over the finished picture of the camera on its object. One that is absent is not part of this look.</summary>
public sealed class PictureEffects : Component
{
    /// <summary>-1 bulges in, 1 out.</summary>
    public float? LensDistortion { get; set; }

    /// <summary>Colour fringes at the edges, 0..1.</summary>
    public float? ChromaticAberration { get; set; }

    /// <summary>Everything but the middle streams past, 0..1.</summary>
    public float SpeedBlur { get; set; }

    /// <summary>A picture without any costs nothing.</summary>
    public bool IsSeen =>
        IsActiveAndEnabled && (SpeedBlur > 0f || LensDistortion is not (null or 0f) || ChromaticAberration is not (null or 0f));
}
