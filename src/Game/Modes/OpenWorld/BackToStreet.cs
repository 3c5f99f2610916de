using System.Numerics;
using Rigwork.Base;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Knows at any time which street the player's car is put back on: by his own wish, or because it lies in the sea.</summary>
public sealed class BackToStreet : Component
{
    const float LookSeconds = 0.4f, AboveStreet = 0.4f;
    /// <summary>A car whose middle is so far below the water's surface drives no more, metres.</summary>
    const float TooDeep = 0.6f;

    [Runtime] float wait;

    protected override void OnFrame()
    {
        if ((wait -= Time.Delta) > 0f || ToolkitBehaviour.Manager.Alive()?.PlayerVehicle.Alive() is not { } car) return;
        wait = LookSeconds;
        var place = car.Transform.Position;
        car.inRace = true;
        if (EscapeWay.Instance.Alive()?.NearestTo(place) is { } escape) (car.nearPathPosition, car.nearPathRotation) = escape;
        else TellStreet(car, place);
        if (place.Y < CityLand.Sea - TooDeep) car.ResetVehicle();
    }

    static void TellStreet(Vehicle car, Vector3 place)
    {
        if (CityPlan.Streets.Nearest(new(place.X, place.Z)) is not { } spot) return;
        // On the right, clear of those who park, and on as he was going.
        var forward = car.Transform.Forward;
        var way = Vector2.Dot(spot.Way, new(forward.X, forward.Z)) < 0f ? -spot.Way : spot.Way;
        var at = spot.Place - StreetNet.LeftOf(way) * CityRoute.AsideOn(CityPlan.Streets.Streets[spot.Street].Kind);
        car.nearPathPosition = new(at.X, CityLand.Level(at) + AboveStreet, at.Y);
        car.nearPathRotation = Rotations.Look(new(way.X, 0f, way.Y));
    }
}
