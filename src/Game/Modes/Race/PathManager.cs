using System.Numerics;
using Rigwork.AI;

namespace ZarnStudios;

/// <summary>
/// The track of the current race, as a closed line through the anchors of its path. Tells how far along the track a point lies, and where
/// to reset a car.
/// </summary>
public sealed class PathManager : Component
{
    public static PathManager? Instance;

    /// <summary>Anchors of the track, used for resets. Empty outside a race.</summary>
    [Runtime]
    public List<Vector3> pathPoints = [];

    /// <summary>Horizontal direction of the road at each of the <see cref="pathPoints"/>.</summary>
    [Runtime]
    Quaternion[] headings = [];

    /// <summary>This object's own distance along the track, in meters.</summary>
    [Runtime]
    public float progressDistance;

    /// <summary>Length of the track, in meters, including the segment from the last point back to the first.</summary>
    [Runtime]
    public float trackLength;

    /// <summary>Segment found by the last call of <see cref="GetProgressAlongTrack"/>.</summary>
    [Runtime]
    public int nearestSegment;

    [Runtime]
    public Vector3[] pts = [];

    [Runtime]
    public float[] segmentLengths = [];

    [Runtime]
    public float[] cumulativeLengths = [];

    /// <summary>Path of the current race, set as soon as the race is set up.</summary>
    [Runtime]
    public VehicleAIPath? AIPath;

    protected override void OnCreated() => Instance = this;

    protected override void OnEnabled()
    {
        Hear(Events.UIGamePlay.RaceCountDownStarted, InitializePath);
        Hear(Events.Common.LoadGarage, LoadGarage);
        Hear(Events.Common.NextRace, NextRace);
    }

    protected override void OnFrame()
    {
        if (RaceModeManager.Instance.Alive() is { } races && races.racePrefab)
            progressDistance = GetProgressAlongTrack(Transform.Position);
    }

    public void InitializePath()
    {
        pathPoints.Clear();
        if (AIPath)
            foreach (var curve in AIPath.BezierCurves)
                pathPoints.Add(curve.P0);
        if (pathPoints.Count < 2)
        {
            Log.Error("TrackProgress: en az 2 path noktası gerekiyor.");
            return;
        }
        headings = [.. AIPath!.BezierCurves.Select(static curve => HeadingAt(curve.P0, curve.Velocity(0f)))];
        pts = [.. pathPoints];
        segmentLengths = new float[pts.Length];
        cumulativeLengths = new float[pts.Length];
        trackLength = 0f;
        for (var i = 0; i < pts.Length; i++)
        {
            segmentLengths[i] = Vector3.Distance(pts[i], pts[(i + 1) % pts.Length]);
            cumulativeLengths[i] = trackLength;
            trackLength += segmentLengths[i];
        }
    }

    /// <summary>Returns the direction of the road, because the path itself cuts the corners.</summary>
    static Quaternion HeadingAt(Vector3 anchor, Vector3 direction)
    {
        if (RaceModeManager.Instance.Alive()?.loadedMesh?.RoundLine is { } road)
        {
            var forward = road.Samples.MinBy(sample => Vector3.DistanceSquared(sample.Position, anchor)).Forward;
            direction = Vector3.Dot(forward, direction) < 0f ? -forward : forward;
        }
        return Rotations.Look(direction with { Y = 0f });
    }

    void LoadGarage() => pathPoints.Clear();

    void NextRace(int race) => pathPoints.Clear();

    /// <summary>Returns the distance along the track in meters, from 0 to its length. Returns 0 outside a race.</summary>
    public float GetProgressAlongTrack(Vector3 pos)
    {
        if (pts.Length < 2 || !AIPath || AIPath.GetComponentInParent<RacePrefab>(includeInactive: true) is null)
            return 0f;
        var (minDistance, share) = (float.MaxValue, 0f);
        for (var i = 0; i < pts.Length; i++)
        {
            var (point, t) = ProjectPointOnSegment(pts[i], pts[(i + 1) % pts.Length], pos);
            var distance = Vector3.DistanceSquared(point, pos);
            if (distance >= minDistance)
                continue;
            minDistance = distance;
            share = t;
            nearestSegment = i;
        }
        var along = cumulativeLengths[nearestSegment] + share * segmentLengths[nearestSegment];
        return Math.Clamp(along - trackLength * MathF.Floor(along / trackLength), 0f, trackLength);
    }

    /// <summary>Returns the segment's nearest point, and its position along the segment from 0 to 1.</summary>
    public static (Vector3 Point, float Share) ProjectPointOnSegment(Vector3 a, Vector3 b, Vector3 p)
    {
        var segment = b - a;
        var length = segment.LengthSquared();
        if (length == 0f)
            return (a, 0f);
        var share = Math.Clamp(Vector3.Dot(p - a, segment) / length, 0f, 1f);
        return (a + segment * share, share);
    }

    public Vector3 GetClosestPathPoint(Vector3 carPos) => ClosestIndex(carPos) is >= 0 and var index ? pathPoints[index] : Vector3.Zero;

    /// <summary>Returns the horizontal direction of the road at the anchor nearest to the car.</summary>
    public Quaternion SnapCarToPath(Vector3 car) => ClosestIndex(car) is >= 0 and var index ? headings[index] : Quaternion.Identity;

    int ClosestIndex(Vector3 position)
    {
        var (closest, minDistance) = (-1, float.MaxValue);
        for (var i = 0; i < pathPoints.Count; i++)
            if (Vector3.DistanceSquared(pathPoints[i], position) is var distance && distance < minDistance)
            {
                closest = i;
                minDistance = distance;
            }
        return closest;
    }
}
