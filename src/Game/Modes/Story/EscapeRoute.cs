using System.Numerics;
using Rigwork.AI;
using Rigwork.Base;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>The escape route of a mission. A stuck car is reset onto it, and the co-driver follows it.</summary>
public sealed class EscapeRoute : Component
{
    /// <summary>Distance from the route, in meters, beyond which a car is reset onto the nearest street instead.</summary>
    const float MaxDistance = 70f;

    const float AboveRoad = 0.4f;

    /// <summary>Distance before a ramp, in meters, from which any car clears the jump from a standstill.</summary>
    const float RunUp = 95f;

    /// <summary>Width of the line on the map, in meters.</summary>
    const float WidthOnMap = 15f;

    /// <summary>Vertical position of the line on the map, in meters, just above the streets drawn on the map.</summary>
    const float HeightOnMap = -44f;

    static readonly Material onMap = new("Way on the map") { Kind = SurfaceKind.Unlit, Color = MapMark.Goal };

    public static EscapeRoute? Instance;

    [Authored]
    public VehicleAIPath path = null!;

    /// <summary>
    /// Last position along the route, in meters, where a car is reset. Farther on, it could no longer get into the truck.
    /// </summary>
    public float lastReset = float.PositiveInfinity;

    /// <summary>
    /// Distances along the route, in meters, to the foot of the ramp, the far edge of the gap, and the level ground beyond it. There is at
    /// most one jump.
    /// </summary>
    public (float Foot, float Over, float Behind) jump = (float.PositiveInfinity, float.PositiveInfinity, float.PositiveInfinity);

    /// <summary>Distance along the route to the end of the mission, in meters.</summary>
    [Authored]
    public float length;

    [Runtime]
    int pointIndex = -1;

    [Runtime]
    bool isDrawn;

    protected override void OnCreated()
    {
        Instance = this;
        Game.Current.NamedValues.Offer("metresToGo", this, () => MetersToGo);
    }

    /// <summary>Draws the route on the map as soon as the player drives. The path itself draws the arrows on the road.</summary>
    protected override void OnFrame()
    {
        if (isDrawn || !path.Awaken || StoryModeManager.Instance is not { IsDestroyed: false, Step: >= MissionStep.Driving })
            return;
        isDrawn = true;
        var points = Math.Min((int)(length / path.SpacedPointsSpacing), path.SpacedPointsCount - 1);
        MapRoad.Add(Transform, path, onMap, WidthOnMap, points, HeightOnMap);
        MapMark.Add(Transform, path.GetSpacedPoint(points).Curve.position, MapMark.Goal);
    }

    float MetersToGo
    {
        get
        {
            if (ToolkitBehaviour.Manager.Alive()?.PlayerVehicle.Alive() is not { } car || !path.Awaken)
                return 0f;
            pointIndex = path.FollowPlace(pointIndex, car.Transform.Position, MaxDistance);
            return (path.SpacedPointsCount - pointIndex) * path.SpacedPointsSpacing;
        }
    }

    /// <summary>Returns whether the route is straight for this many meters. Returns false for a car that has left the route.</summary>
    public bool IsStraightAhead(Vector3 position, float meters)
    {
        const float minCosine = 0.985f;
        const float beside = 12f;
        if (!path.Awaken)
            return false;
        var from = path.FollowPlace(pointIndex, position, MaxDistance);
        var to = from + (int)(meters / path.SpacedPointsSpacing);
        if (from < 0 || to >= path.SpacedPointsCount || Vector3.Distance(path.GetSpacedPoint(from).Curve.position, position) > beside)
            return false;
        var direction = path.GetSpacedPoint(from).Curve.forward;
        for (var i = from; i <= to; i += 4)
            if (Vector3.Dot(path.GetSpacedPoint(i).Curve.forward, direction) < minCosine)
                return false;
        return true;
    }

    /// <summary>Returns where to reset a car, or null if it's far from the route.</summary>
    public (Vector3 Position, Quaternion Rotation)? NearestTo(Vector3 position)
    {
        if (!path.Awaken)
            return null;
        pointIndex = path.FollowPlace(pointIndex, position, MaxDistance);
        if (pointIndex < 0 || Vector3.Distance(path.GetSpacedPoint(pointIndex).Curve.position, position) > MaxDistance)
            return null;
        var meters = MathF.Min(pointIndex * path.SpacedPointsSpacing, lastReset);
        // A car on the ramp or in the gap is reset to the run-up before the ramp. One that has cleared the gap is reset to the level ground
        // beyond it.
        if (meters > jump.Foot && meters < jump.Behind)
            meters = meters < jump.Over ? jump.Foot - RunUp : jump.Behind;
        var point = path.GetSpacedPoint((int)(meters / path.SpacedPointsSpacing)).Curve;
        return (point.position + AboveRoad * Vector3.UnitY, Rotations.Look(point.forward with { Y = 0f }));
    }
}
