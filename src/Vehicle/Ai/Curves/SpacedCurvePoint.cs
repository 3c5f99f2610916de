namespace Rigwork.AI;

/// <summary>A point on a curve, and the curve parameter t at that point, from 0 to 1.</summary>
public record struct SpacedCurvePoint(CurvePoint curvePoint, float t);
