using System.Numerics;
using Rigwork.AI;
using Rigwork.Base;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>The way out of a mission while the player drives: a wedged car comes back to it, and who sits beside him knows it.</summary>
public sealed class EscapeWay : Component
{
    /// <summary>Metres: who has left it further is put back on the street where he is.</summary>
    const float Lost = 70f;
    const float AboveRoad = 0.4f;

    /// <summary>Metres before a ramp from which any car gets over it from standing.</summary>
    const float RunUp = 95f;

    /// <summary>On the map, metres; it lies over the streets there.</summary>
    const float WidthOnMap = 15f,
        HeightOnMap = -44f;
    static readonly Material onMap = new("Way on the map") { Kind = SurfaceKind.Unlit, Color = MapMark.Goal };

    public static EscapeWay? Instance;

    [Authored]
    public VehicleAIPath path = null!;

    /// <summary>Metres along it; further on nobody is put back: behind the lorry he could never get in.</summary>
    public float lastReset = float.PositiveInfinity;

    /// <summary>Metres along it to the foot of the ramp, to the far edge of the gap, and to the level ground behind that. There is at most
    /// one jump.</summary>
    public (float Foot, float Over, float Behind) jump = (float.PositiveInfinity, float.PositiveInfinity, float.PositiveInfinity);

    /// <summary>Metres along it to where the mission ends.</summary>
    [Authored]
    public float length;

    [Runtime]
    int place = -1;

    [Runtime]
    bool isDrawn;

    protected override void OnCreated()
    {
        Instance = this;
        Game.Current.Figures.Offer("metresToGo", this, () => MetresToGo);
    }

    /// <summary>Who drives sees it on his map. On the road lie arrows, as the path has them.</summary>
    protected override void OnFrame()
    {
        if (isDrawn || !path.Awaken || StoryModeManager.Instance is not { IsDestroyed: false, Step: >= MissionStep.Driving })
            return;
        isDrawn = true;
        var points = Math.Min((int)(length / path.SpacedPointsSpacing), path.SpacedPointsCount - 1);
        MapRoad.Add(Transform, path, onMap, WidthOnMap, points, HeightOnMap);
        MapMark.Add(Transform, path.GetSpacedPoint(points).Curve.position, MapMark.Goal);
    }

    float MetresToGo
    {
        get
        {
            if (ToolkitBehaviour.Manager.Alive()?.PlayerVehicle.Alive() is not { } car || !path.Awaken)
                return 0f;
            place = path.FollowPlace(place, car.Transform.Position, Lost);
            return (path.SpacedPointsCount - place) * path.SpacedPointsSpacing;
        }
    }

    /// <summary>The way doesn't turn within so many metres. Nobody knows who has left it.</summary>
    public bool IsStraightAhead(Vector3 position, float metres)
    {
        const float sameWay = 0.985f,
            beside = 12f;
        if (!path.Awaken)
            return false;
        var from = path.FollowPlace(place, position, Lost);
        var to = from + (int)(metres / path.SpacedPointsSpacing);
        if (from < 0 || to >= path.SpacedPointsCount || Vector3.Distance(path.GetSpacedPoint(from).Curve.position, position) > beside)
            return false;
        var way = path.GetSpacedPoint(from).Curve.forward;
        for (var i = from; i <= to; i += 4)
            if (Vector3.Dot(path.GetSpacedPoint(i).Curve.forward, way) < sameWay)
                return false;
        return true;
    }

    /// <summary>Where a car is put back; none far from the way.</summary>
    public (Vector3 Position, Quaternion Rotation)? NearestTo(Vector3 position)
    {
        if (!path.Awaken)
            return null;
        place = path.FollowPlace(place, position, Lost);
        if (place < 0 || Vector3.Distance(path.GetSpacedPoint(place).Curve.position, position) > Lost)
            return null;
        var metres = MathF.Min(place * path.SpacedPointsSpacing, lastReset);
        // Who isn't over the gap jumps again, and who is goes on.
        if (metres > jump.Foot && metres < jump.Behind)
            metres = metres < jump.Over ? jump.Foot - RunUp : jump.Behind;
        var point = path.GetSpacedPoint((int)(metres / path.SpacedPointsSpacing)).Curve;
        return (point.position + AboveRoad * Vector3.UnitY, Rotations.Look(point.forward with { Y = 0f }));
    }
}
