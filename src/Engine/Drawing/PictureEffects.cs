namespace ZarnEngine;

/// <summary>Post-processing effects of the camera on the same object. An effect that is null isn't used at all.</summary>
public sealed class PictureEffects : Component
{
    /// <summary>From -1 for inward to 1 for outward.</summary>
    public float? LensDistortion { get; set; }

    /// <summary>Color fringes at the edges, 0 to 1.</summary>
    public float? ChromaticAberration { get; set; }

    /// <summary>Radial motion blur around a sharp center, 0 to 1.</summary>
    public float SpeedBlur { get; set; }

    /// <summary>Whether any effect is visible. Otherwise, the effects cost nothing.</summary>
    public bool IsSeen =>
        IsActiveAndEnabled && (SpeedBlur > 0f || LensDistortion is not (null or 0f) || ChromaticAberration is not (null or 0f));
}
