namespace Rigwork.AI;

public partial class VehicleAIPath
{
    /// <summary>A scene without the cars' camera has none to wait for.</summary>
    const float LongestWaitForCameras = 5f;

    /// <summary>Metres.</summary>
    const float Deep = 0.5f,
        BesideJoint = 0.05f;

    [Runtime]
    SpacedPathPoint[] spacedPoints = [];

    /// <summary>At each point the ground's factor of a tyre's grip.</summary>
    [Runtime]
    float[] groundGrips = [];

    [Runtime]
    float[] curvesLength = [];

    [Runtime]
    PathTraffic? traffic;

    internal PathTraffic Traffic => traffic ??= new(this);
    public ReadOnlySpan<SpacedPathPoint> SpacedPoints => spacedPoints;
    public ReadOnlySpan<float> GroundGrips => groundGrips;
    public int SpacedPointsCount => spacedPoints.Length;

    /// <summary>Metres between two points.</summary>
    [Runtime]
    public float SpacedPointsSpacing { get; private set; }

    /// <summary>Metres.</summary>
    [Runtime]
    public float TotalLength { get; private set; }

    /// <summary>The first point for who starts.</summary>
    [Runtime]
    public int StartPointIndex { get; private set; }

    protected override void OnCreated()
    {
        if (!Awaken)
            Restart();
    }

    public async void Restart()
    {
        Awaken = false;
        Initialize();
        if (HasInternalErrors || BezierCurves.Length == 0)
            return;
        await Delay.Until(static () => Follower, LongestWaitForCameras, this);
        if (!this)
            return;
        GenerateSpacedPoints();
        AlignSpacedPointsToGround();
        StartPointIndex = loopedPath
            ? LoopIndex((int)MathF.Round(spacedPoints.Length * Utility.Clamp01(startOffset)), spacedPoints.Length)
            : 0;
        CreatePathVisualizer();
        Awaken = true;
    }

    public void Initialize()
    {
        (StartPointIndex, spacedPoints, groundGrips) = (0, [], []);
        RemovePathVisualizer();
    }

    public void CalculateCurvesLength()
    {
        var table = new float[Settings.AIPathLengthSamples];
        curvesLength = new float[bezierCurves.Length];
        for (var i = 0; i < curvesLength.Length; i++)
        {
            bezierCurves[i].DistanceTable(table);
            curvesLength[i] = table[^1];
        }
        TotalLength = curvesLength.Sum();
    }

    /// <summary>At even steps over all joints; an open path also ends on a point.</summary>
    public void GenerateSpacedPoints()
    {
        CalculateCurvesLength();
        SpacedPointsSpacing = Settings.AIPathSpacedPointsSpacing;
        var table = new float[Settings.AIPathLengthSamples];
        var carried = 0f;
        List<SpacedCurvePoint> ofCurve = [];
        List<SpacedPathPoint> points = [];
        for (var i = 0; i < bezierCurves.Length; i++)
        {
            bezierCurves[i].DistanceTable(table);
            bezierCurves[i].GetSpacedPoints(SpacedPointsSpacing, table, ofCurve, ref carried);
            if (i == bezierCurves.Length - 1 && !loopedPath)
                ofCurve.Add(new(bezierCurves[i].GetPoint(1f), 1f));
            foreach (var point in ofCurve)
                points.Add(new(point, i));
            ofCurve.Clear();
        }
        spacedPoints = [.. points];
        groundGrips = new float[spacedPoints.Length];
        Array.Fill(groundGrips, 1f);
    }

    /// <summary>Lays each point on the ground below it, where there is one, and learns how it grips.</summary>
    public void AlignSpacedPointsToGround()
    {
        for (var i = 0; i < spacedPoints.Length; i++)
        {
            ref var point = ref spacedPoints[i];
            var (curve, t) = (point.Curve, point.spacedCurvePoint.t);
            if (!FindGround(curve.position, out var hit))
                continue;
            // A ray can slip through the joint of two pieces of road: beside it lies the surface.
            if (
                hit.Distance > groundDetectionRayHeight + Deep
                && FindGround(curve.position + curve.forward * BesideJoint, out var beside)
                && beside.Distance < hit.Distance - Deep
            )
                hit = beside with { Point = beside.Point - curve.forward * BesideJoint };
            curve.position = hit.Point;
            curve.StandOn(hit.Normal);
            point.spacedCurvePoint = new(curve, t);
            groundGrips[i] = GripOf(hit);
        }
    }

    bool FindGround(Vector3 place, out RaycastHit hit) =>
        Physics.Raycast(place + Vector3.UnitY * groundDetectionRayHeight, -Vector3.UnitY, out hit, layerMask: groundLayerMask);

    static float GripOf(in RaycastHit hit) =>
        hit.Collider.GetComponent<VehicleGroundMapper>() is { } mapper && mapper.MapIndexAt(hit.Point) is >= 0 and var entry
            ? Settings.Grounds[mapper.Map[entry].index].FrictionStiffness
            : 1f;
}
