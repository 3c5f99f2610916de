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

    public static EscapeWay? Instance;

    [Authored] public VehicleAIPath path = null!;
    /// <summary>Metres along it; further on nobody is put back: behind the lorry he could never get in.</summary>
    public float lastReset = float.PositiveInfinity;
    [Runtime] int place = -1;

    protected override void OnCreated()
    {
        Instance = this;
        Game.Current.Figures.Offer("metresToGo", this, () => MetresToGo);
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

    /// <summary>Beside the player sits somebody who knows the way: steering on the screen leans towards it.</summary>
    public void SeatHelper(Vehicle car)
    {
        if (car.GetComponent<VehicleAIPathFollower>() is not { } helper) return;
        helper.path = helper.pathMiddle = path;
        helper.startPoint = VehicleAIPathFollower.StartPoint.ClosestPoint;
        (car.activeAIBehaviourIndex, car.assistant, helper.Enabled) = (0, true, true);
        car.RefreshAIBehaviours();
    }
}
