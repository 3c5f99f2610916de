namespace ZarnEngine;

/// <summary>A key of a curve. Tangents are slopes, in value per time.</summary>
public readonly record struct CurveKey(float Time, float Value, float InTangent = 0f, float OutTangent = 0f);
