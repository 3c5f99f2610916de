namespace Rigwork.AI;

/// <summary>A point of a path, and the curve it was read from.</summary>
public record struct SpacedPathPoint(SpacedCurvePoint spacedCurvePoint, int curveIndex)
{
    public readonly CurvePoint Curve => spacedCurvePoint.curvePoint;
}
