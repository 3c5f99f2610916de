namespace Rigwork.AI;

/// <summary>
/// The road that computer drivers follow: a chain of curves. Once it has started, there are points at even distances along
/// it that lie on the ground. What is changed later counts from the next <see cref="Restart"/> on.
/// </summary>
public partial class VehicleAIPath : VehicleZonesContainer
{
    public enum CurveType
    {
        Bezier,
        Hermite,
    }

    const float DefaultWidth = 5f,
        LegacyWidth = 6f;

    /// <summary>Which of both forms is edited; the other one follows.</summary>
    public CurveType curveType;

    /// <summary>Where a closed path starts, as a share of its points.</summary>
    public float startOffset;
    public int groundLayerMask = Layers.All;

    /// <summary>Metres above a point from where its ground is looked for.</summary>
    public float groundDetectionRayHeight = 0.5f;

    /// <summary>Metres from each curve's start to the road's edges; without them the road ends where the path's width does.</summary>
    public (float Left, float Right)[] roadRoom = [];

    /// <summary>The older stored form: taken over once.</summary>
    public Bezier.Path? bezier;

    BezierCurve[] bezierCurves = [];
    HermiteCurve[] hermiteCurves = [];
    bool loopedPath,
        useCardinal;
    float cardinalScale = 0.5f,
        drawWidth = DefaultWidth;

    public bool IsValid => BezierCurves.Length > 0 && bezierCurves.Length == hermiteCurves.Length;
    public int CurvesCount => bezierCurves.Length;

    public BezierCurve[] BezierCurves
    {
        get
        {
            TryLoadLegacyBezierPath();
            return bezierCurves;
        }
        set
        {
            bezierCurves = value;
            if (value.Length == 0)
                hermiteCurves = [];
            else
                SyncBezierHermiteCurves(CurveType.Bezier);
        }
    }

    public HermiteCurve[] HermiteCurves
    {
        get
        {
            TryLoadLegacyBezierPath();
            return hermiteCurves;
        }
        set
        {
            hermiteCurves = value;
            if (value.Length == 0)
                bezierCurves = [];
            else
                SyncBezierHermiteCurves(CurveType.Hermite);
        }
    }

    /// <summary>A whole path at once; the last curve of a closed one ends where the first begins.</summary>
    public void SetCurves(BezierCurve[] curves, bool isLooped) => (loopedPath, BezierCurves) = (isLooped, curves);

    /// <summary>Metres, for new curves.</summary>
    public float DrawWidth
    {
        get => drawWidth;
        set => drawWidth = Utility.AtLeast(value, BezierCurve.LeastWidth);
    }

    /// <summary>The curves run smoothly through their ends, whatever their control points were.</summary>
    public bool UseCardinal
    {
        get => useCardinal;
        set
        {
            useCardinal = value;
            if (value)
                RefreshCardinal();
        }
    }

    public float CardinalScale
    {
        get => cardinalScale;
        set
        {
            cardinalScale = value;
            if (useCardinal)
                RefreshCardinal();
        }
    }

    public void RefreshCardinal() => HermiteCurves = HermiteCurves.ToCardinal(loopedPath, cardinalScale);

    public void SyncBezierHermiteCurves() => SyncBezierHermiteCurves(curveType);

    /// <summary>Brings the other form in line with this one.</summary>
    public void SyncBezierHermiteCurves(CurveType source)
    {
        if ((source == CurveType.Bezier ? bezierCurves.Length : hermiteCurves.Length) == 0)
            ToolkitDebug.Warning("Cannot sync an invalid path with empty curve arrays", this, true);
        else if (source == CurveType.Bezier)
            hermiteCurves = Array.ConvertAll(bezierCurves, VehicleAIExtensions.ToHermite);
        else
            bezierCurves = Array.ConvertAll(hermiteCurves, VehicleAIExtensions.ToBezier);
    }

    void TryLoadLegacyBezierPath()
    {
        if (bezier is not { } legacy || bezierCurves.Length > 0)
            return;
        (bezier, loopedPath) = (null, legacy.LoopedPath);
        BezierCurves = legacy.ToBezierCurves(LegacyWidth);
    }
}
