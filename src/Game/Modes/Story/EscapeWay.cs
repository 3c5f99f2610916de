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
    /// <summary>Metres before a jump at which he may try again.</summary>
    const float RunUp = 60f;

    /// <summary>On the map, metres; it lies over the streets there.</summary>
    const float WidthOnMap = 15f, HeightOnMap = -44f;
    static readonly Material onMap = new("Way on the map") { Kind = SurfaceKind.Unlit, Color = MapMark.Goal };

    public static EscapeWay? Instance;

    [Authored] public VehicleAIPath path = null!;
    /// <summary>Metres along it; further on nobody is put back: behind the lorry he could never get in.</summary>
    public float lastReset = float.PositiveInfinity;
    /// <summary>Metres along it to where the mission ends.</summary>
    [Authored] public float length;
    [Runtime] int place = -1;
    [Runtime] bool isDrawn;

    protected override void OnCreated()
    {
        Instance = this;
        Game.Current.Figures.Offer("metresToGo", this, () => MetresToGo);
    }

    /// <summary>Who drives sees it on his map. On the road lie arrows, as the path has them.</summary>
    protected override void OnFrame()
    {
        if (isDrawn || !path.Awaken || StoryModeManager.Instance is not { IsDestroyed: false, Step: >= MissionStep.Driving }) return;
        isDrawn = true;
        var points = Math.Min((int)(length / path.SpacedPointsSpacing), path.SpacedPointsCount - 1);
        MapRoad.Add(Transform, path, onMap, WidthOnMap, points, HeightOnMap);
        MapMark.Add(Transform, path.GetSpacedPoint(points).Curve.position, MapMark.Goal);
    }

    float MetresToGo
    {
        get
        {
            if (ToolkitBehaviour.Manager.Alive()?.PlayerVehicle.Alive() is not { } car || !path.Awaken) return 0f;
            place = path.FollowPlace(place, car.Transform.Position, Lost);
            return (path.SpacedPointsCount - place) * path.SpacedPointsSpacing;
        }
    }

    /// <summary>The way doesn't turn within so many metres. Nobody knows who has left it.</summary>
    public bool IsStraightAhead(Vector3 position, float metres)
    {
        const float sameWay = 0.985f, beside = 12f;
        if (!path.Awaken) return false;
        var from = path.FollowPlace(place, position, Lost);
        var to = from + (int)(metres / path.SpacedPointsSpacing);
        if (from < 0 || to >= path.SpacedPointsCount || Vector3.Distance(path.GetSpacedPoint(from).Curve.position, position) > beside)
            return false;
        var way = path.GetSpacedPoint(from).Curve.forward;
        for (var i = from; i <= to; i += 4)
            if (Vector3.Dot(path.GetSpacedPoint(i).Curve.forward, way) < sameWay) return false;
        return true;
    }

    /// <summary>Where a car is put back; none far from the way.</summary>
    public (Vector3 Position, Quaternion Rotation)? NearestTo(Vector3 position)
    {
        if (!path.Awaken) return null;
        place = path.FollowPlace(place, position, Lost);
        if (place < 0 || Vector3.Distance(path.GetSpacedPoint(place).Curve.position, position) > Lost) return null;
        // Not on a ramp, and not over the gap behind it.
        var beside = (int)MathF.Min(place, lastReset / path.SpacedPointsSpacing);
        var on = beside;
        while (on > 0 && !IsLevel(path.GetSpacedPoint(on).Curve.position)) on--;
        if (on < beside) on = Math.Max(on - (int)(RunUp / path.SpacedPointsSpacing), 0);
        var point = path.GetSpacedPoint(on).Curve;
        return !IsLevel(point.position) ? null
            : (point.position + AboveRoad * Vector3.UnitY, Rotations.Look(point.forward with { Y = 0f }));
    }

    static bool IsLevel(Vector3 road) => Physics.Raycast(road + 4f * Vector3.UnitY, -Vector3.UnitY, out var ground, 6f, 1 << Layers.Ground)
        && MathF.Abs(ground.Point.Y - CityLand.Level(new(road.X, road.Z))) < 0.5f;
}
