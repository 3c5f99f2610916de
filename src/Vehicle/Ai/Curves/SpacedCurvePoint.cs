namespace Rigwork.AI;

/// <summary>A place on a curve, and the t it was read at.</summary>
public record struct SpacedCurvePoint(CurvePoint curvePoint, float t);
