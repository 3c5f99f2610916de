namespace ZarnEngine;

/// <summary>A point of a curve; tangents in value per time.</summary>
public readonly record struct CurveKey(float Time, float Value, float InTangent = 0f, float OutTangent = 0f);
