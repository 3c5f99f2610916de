using System.Numerics;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Brings the player's car to the nearest free place at the curb, parked along the street.</summary>
static class MyCar
{
    /// <summary>Distance from the curb to the center of a parked car, in meters.</summary>
    const float FromCurb = 1.4f;

    /// <summary>Distance between two possible parking places, in meters.</summary>
    const float Apart = 7f;

    const int Places = 8;

    /// <summary>Distance from the end of a junction to the center of a parked car, in meters. It leaves the crosswalk free.</summary>
    const float FromJunction = 6.5f;

    /// <summary>Obstacles up to this height above the street, in meters, don't block a parking place.</summary>
    const float Above = 0.3f;

    const int InTheWay = Layers.All & ~(1 << Layers.Ground | 1 << Layers.Map | 1 << Layers.GettingIn);
    static readonly Vector3 HalfRoom = new(1.2f, 0.6f, 2.7f);

    public static void Call()
    {
        if (GamePlayManager.Instance.Alive() is not { } play || MatchNetworkManager.Instance.Alive() is not { } network)
            return;
        var car = network.Client.Spawned.Values.FirstOrDefault(static one => one && one.IsOwned && one.GetComponent<TankAuthority>());
        if (car is null)
        {
            Events.UIGamePlay.SpawnGPCar.Call(CarManager.Instance.Alive()?.GetCurrentStoryCarItemID() ?? "");
            return;
        }
        var at = (car.IsLocalPlayer ? car.Transform : play.character.Alive() ?? car.Transform).Position;
        var eyes = car.IsLocalPlayer ? car.Transform : play.characterCamera.Transform;
        if (FindPlaceAtCurb(at, new(eyes.Forward.X, eyes.Forward.Z)) is not { } place)
        {
            UserInfoPanel.Instance.Alive()?.AddNews("There's no room for your car here. Try a little farther down the road.");
            return;
        }
        if (car.GetComponent<RigidBody>() is { IsKinematic: false } body)
        {
            body.Velocity = default;
            body.AngularVelocity = default;
        }
        car.Transform.SetPositionAndRotation(place.Position, place.Rotation);
        if (!car.IsLocalPlayer && Vector3.Dot(place.Position - at, eyes.Forward) < 0f)
            UserInfoPanel.Instance.Alive()?.AddNews("Your car is parked behind you.");
    }

    static (Vector3 Position, Quaternion Rotation)? FindPlaceAtCurb(Vector3 player, Vector2 look)
    {
        if (CityPlan.Streets.Nearest(new(player.X, player.Z)) is not { } spot)
            return null;
        // The player's side of the street, facing the way that traffic drives there.
        var isLeft = Vector2.Dot(StreetNet.LeftOf(spot.Direction), new Vector2(player.X, player.Z) - spot.Place) > 0f;
        var direction = isLeft ? -spot.Direction : spot.Direction;
        var curb = spot.Place - StreetNet.LeftOf(direction) * (CityPlan.Streets.Streets[spot.Street].Kind.Half - FromCurb);
        var ahead = Vector2.Dot(direction, look) < 0f ? -direction : direction;
        var (from, to) = CityPlan.Streets.Stretch(spot.Street);
        // Use a place in a junction only if there's no other.
        foreach (var mayBlockJunction in (bool[])[false, true])
            for (var i = 1; i <= Places; i++)
            {
                // First in the direction that the player looks, then behind, then farther away.
                var onMap = curb + ahead * (Apart * (i % 2 == 1 ? (i + 1) / 2 : -i / 2));
                var fromJunction = MathF.Min(Vector2.Dot(onMap - from, spot.Direction), Vector2.Dot(to - onMap, spot.Direction));
                if (!mayBlockJunction && fromJunction < FromJunction)
                    continue;
                var position = new Vector3(onMap.X, CityLand.Level(onMap), onMap.Y);
                var rotation = Rotations.Look(new(direction.X, 0f, direction.Y));
                if (IsFree(position, rotation))
                    return (position, rotation);
            }
        return null;
    }

    static bool IsFree(Vector3 position, Quaternion rotation)
    {
        Span<Collider?> found = new Collider?[1];
        return Physics.OverlapBox(position + (Above + HalfRoom.Y) * Vector3.UnitY, HalfRoom, rotation, found, InTheWay) == 0;
    }
}
