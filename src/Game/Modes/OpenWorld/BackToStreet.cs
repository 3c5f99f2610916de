using System.Numerics;
using Rigwork.Base;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Knows at any time which street the player's car is put back on: by his own wish, or because it lies in the sea.</summary>
public sealed class BackToStreet : Component
{
    const float LookSeconds = 0.4f,
        AboveStreet = 0.4f;

    /// <summary>A car whose middle is so far below the water's surface drives no more, metres.</summary>
    const float TooDeep = 0.6f;

    /// <summary>Metres round him that are free of traffic there, and seconds for which they stay so.</summary>
    const float Room = 7f,
        Soon = 1f;

    /// <summary>Metres along the street where he is put back instead, if somebody is in the way.</summary>
    static readonly float[] along = [0f, 10f, -10f, 20f, -20f, 30f, -30f];

    [Runtime]
    float wait;

    protected override void OnFrame()
    {
        if ((wait -= Time.Delta) > 0f || ToolkitBehaviour.Manager.Alive()?.PlayerVehicle.Alive() is not { } car)
            return;
        wait = LookSeconds;
        var place = car.Transform.Position;
        car.inRace = true;
        if (EscapeWay.Instance.Alive()?.NearestTo(place) is { } escape)
            (car.nearPathPosition, car.nearPathRotation) = escape;
        else
            TellStreet(car, place);
        if (place.Y < CityLand.Sea - TooDeep)
            car.ResetVehicle();
    }

    void TellStreet(Vehicle car, Vector3 place)
    {
        var (from, forward) = (new Vector2(place.X, place.Z), new Vector2(car.Transform.Forward.X, car.Transform.Forward.Z));
        foreach (var farther in along)
        {
            if (CityPlan.Streets.Nearest(from) is not { } spot)
                return;
            if (farther != 0f && CityPlan.Streets.Nearest(spot.Place + spot.Way * farther) is { } other)
                spot = other;
            // On the right, clear of those who park, and on as he was going.
            var way = Vector2.Dot(spot.Way, forward) < 0f ? -spot.Way : spot.Way;
            var at = spot.Place - StreetNet.LeftOf(way) * CityRoute.AsideOn(CityPlan.Streets.Streets[spot.Street].Kind);
            car.nearPathPosition = CityLand.On(at, AboveStreet);
            car.nearPathRotation = Rotations.Look(new(way.X, 0f, way.Y));
            if (IsFree(car.nearPathPosition))
                return;
        }
    }

    /// <summary>Nobody drives there, or will in a moment: he would come down on a roof.</summary>
    bool IsFree(Vector3 place)
    {
        var driving = GetComponent<CityTraffic>()!.Driving;
        for (var i = 0; i < driving.Count; i++)
        {
            var there = driving[i].Transform.Position;
            if (
                Vector3.DistanceSquared(there, place) < Room * Room
                || Vector3.DistanceSquared(there + driving[i].Velocity * Soon, place) < Room * Room
            )
                return false;
        }
        return true;
    }
}
