using System.Numerics;
using Rigwork.Base;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Keeps track of the street where the player's car is reset, at the player's request or after falling into the sea.</summary>
public sealed class BackToStreet : Component
{
    const float LookSeconds = 0.4f;
    const float AboveStreet = 0.4f;

    /// <summary>Depth of a car's center below the water, in meters, beyond which it no longer drives.</summary>
    const float TooDeep = 0.6f;

    /// <summary>Minimum distance between the reset position and traffic, in meters.</summary>
    const float Room = 7f;

    /// <summary>Seconds for which the reset position has to stay free of traffic.</summary>
    const float LookAheadSeconds = 1f;

    /// <summary>Offsets along the street to try if there is traffic in the way, in meters.</summary>
    static readonly float[] offsets = [0f, 10f, -10f, 20f, -20f, 30f, -30f];

    [Runtime]
    float wait;

    protected override void OnFrame()
    {
        if ((wait -= Time.Delta) > 0f || ToolkitBehaviour.Manager.Alive()?.PlayerVehicle.Alive() is not { } car)
            return;
        wait = LookSeconds;
        var position = car.Transform.Position;
        car.inRace = true;
        if (EscapeRoute.Instance.Alive()?.NearestTo(position) is { } escape)
            (car.nearPathPosition, car.nearPathRotation) = escape;
        else
            UpdateResetPose(car, position);
        if (position.Y < CityLand.Sea - TooDeep)
            car.ResetVehicle();
    }

    void UpdateResetPose(Vehicle car, Vector3 position)
    {
        var (from, forward) = (new Vector2(position.X, position.Z), new Vector2(car.Transform.Forward.X, car.Transform.Forward.Z));
        foreach (var offset in offsets)
        {
            if (CityPlan.Streets.Nearest(from) is not { } spot)
                return;
            if (offset != 0f && CityPlan.Streets.Nearest(spot.Place + spot.Direction * offset) is { } other)
                spot = other;
            // Place the car on the right, clear of parked cars, and facing the way it was going.
            var direction = Vector2.Dot(spot.Direction, forward) < 0f ? -spot.Direction : spot.Direction;
            var at = spot.Place - StreetNet.LeftOf(direction) * CityRoute.LaneOffset(CityPlan.Streets.Streets[spot.Street].Kind);
            car.nearPathPosition = CityLand.On(at, AboveStreet);
            car.nearPathRotation = Rotations.Look(new(direction.X, 0f, direction.Y));
            if (IsFree(car.nearPathPosition))
                return;
        }
    }

    /// <summary>
    /// Whether the position is free of traffic, now and in a moment. Otherwise, the player's car could land on the roof of another car.
    /// </summary>
    bool IsFree(Vector3 position)
    {
        var driving = GetComponent<CityTraffic>()!.Driving;
        for (var i = 0; i < driving.Count; i++)
        {
            var there = driving[i].Transform.Position;
            if (
                Vector3.DistanceSquared(there, position) < Room * Room
                || Vector3.DistanceSquared(there + driving[i].Velocity * LookAheadSeconds, position) < Room * Room
            )
                return false;
        }
        return true;
    }
}
