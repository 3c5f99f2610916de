namespace ZarnEngine;

/// <summary>Changes the sound of the source or listener on its object.</summary>
public abstract class AudioFilter : Component;

public sealed class LowPassFilter : AudioFilter { /** <summary>Hz.</summary> */ public float Cutoff { get; set; } = 22000f; public float Resonance { get; set; } = 1f; }
public sealed class HighPassFilter : AudioFilter { /** <summary>Hz.</summary> */ public float Cutoff { get; set; } = 10f; public float Resonance { get; set; } = 1f; }
public sealed class DistortionFilter : AudioFilter { /** <summary>0..1.</summary> */ public float Level { get; set; } = 0.5f; }
public sealed class ChorusFilter : AudioFilter { public float Depth { get; set; } = 0.03f; /** <summary>Hz.</summary> */ public float Rate { get; set; } = 0.8f; public float Mix { get; set; } = 0.5f; }
