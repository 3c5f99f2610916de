using System.Numerics;

namespace ZarnStudios;

/// <summary>Puts a character who walks into the water back on land, because characters can't swim.</summary>
public sealed class BackToQuay : Component
{
    /// <summary>Height of the feet above the water, in meters, above which the character is dry.</summary>
    const float Dry = 0.2f;

    /// <summary>Depth of the feet below the water, in meters, beyond which the character can no longer wade.</summary>
    const float Deep = 1.15f;

    /// <summary>Distance between remembered positions, in meters. The latest one isn't used, because it may be at the very edge.</summary>
    const float PlaceSpacing = 1.5f;

    /// <summary>Distance from the last remembered position, in meters, above which the character must have been teleported.</summary>
    const float TeleportDistance = 6f;

    [Runtime]
    WaterSplash splash = null!;

    [Runtime]
    Vector3 last;

    [Runtime]
    Vector3 beforeLast;

    [Runtime]
    bool isKnown;

    [Runtime]
    bool isWet;

    protected override void OnCreated() => splash = new SceneObject("Splash", Transform).AddComponent<WaterSplash>();

    protected override void OnFrame()
    {
        if (Characters.MainPlayer is not { Object: { IsDestroyed: false } walker, Motor: { isGetInCar: false, IsAlive: true } motor })
        {
            isKnown = false;
            return;
        }
        var position = walker.Transform.Position;
        if (position.Y > CityLand.Sea + Dry)
        {
            isWet = false;
            if (motor.IsGrounded && (!isKnown || Vector3.DistanceSquared(position, last) > PlaceSpacing * PlaceSpacing))
                Remember(position);
            return;
        }
        if (!isWet && !motor.IsGrounded)
            splash.Show(position);
        isWet = true;
        if (position.Y < CityLand.Sea - Deep)
            PutBack(walker, isKnown ? beforeLast : NearestCurb(position));
    }

    /// <summary>
    /// Returns a place at a curb of the nearest street, for a player who gets out of a car into the water. Bridges have curbs, too.
    /// </summary>
    static Vector3 NearestCurb(Vector3 position)
    {
        const float curbDistance = 0.6f; // meters
        const float above = 0.1f; // meters
        if (CityPlan.Streets.Nearest(new(position.X, position.Z)) is not { } spot)
            return position;
        var half = CityPlan.Streets.Streets[spot.Street].Kind.Half;
        return CityLand.On(spot.Place + StreetNet.LeftOf(spot.Direction) * (half - curbDistance), above);
    }

    void Remember(Vector3 position)
    {
        beforeLast = isKnown && Vector3.Distance(last, position) < TeleportDistance ? last : position;
        last = position;
        isKnown = true;
    }

    static void PutBack(SceneObject walker, Vector3 position)
    {
        var inland = (position - walker.Transform.Position) with { Y = 0f };
        walker.Transform.SetPositionAndRotation(
            position,
            inland.LengthSquared() > 0.01f ? Rotations.Look(inland) : walker.Transform.Rotation
        );
        if (walker.GetComponent<RigidBody>() is { } body)
            body.Velocity = default;
        walker.GetComponent<ThirdPersonInput>()?.Camera.Alive()?.Jump();
    }
}
