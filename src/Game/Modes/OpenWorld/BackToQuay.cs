using System.Numerics;

namespace ZarnStudios;

/// <summary>Nobody swims: who walks into the water stands where he fell in a moment later.</summary>
public sealed class BackToQuay : Component
{
    /// <summary>Metres of his soles above the water where he is dry, and below it where he no longer wades.</summary>
    const float Dry = 0.2f,
        Deep = 1.15f;

    /// <summary>Metres between two places to go back to: the last one may lie at the very edge.</summary>
    const float Apart = 1.5f;

    /// <summary>So far nobody has come on foot since the last look.</summary>
    const float Elsewhere = 6f;

    [Runtime]
    WaterSplash splash = null!;

    [Runtime]
    Vector3 last,
        beforeLast;

    [Runtime]
    bool isKnown,
        isWet;

    protected override void OnCreated() => splash = new SceneObject("Splash", Transform).AddComponent<WaterSplash>();

    protected override void OnFrame()
    {
        if (Characters.MainPlayer is not { Object: { IsDestroyed: false } walker, Motor: { isGetInCar: false, IsAlive: true } motor })
        {
            isKnown = false;
            return;
        }
        var place = walker.Transform.Position;
        if (place.Y > CityLand.Sea + Dry)
        {
            isWet = false;
            if (motor.IsGrounded && (!isKnown || Vector3.DistanceSquared(place, last) > Apart * Apart))
                Remember(place);
            return;
        }
        if (!isWet && !motor.IsGrounded)
            splash.Show(place);
        isWet = true;
        if (place.Y < CityLand.Sea - Deep)
            PutBack(walker, isKnown ? beforeLast : NearestKerb(place));
    }

    /// <summary>For whoever steps out of his car into the water. Also a bridge has one.</summary>
    static Vector3 NearestKerb(Vector3 place)
    {
        const float beforeKerb = 0.6f,
            above = 0.1f; // metres
        if (CityPlan.Streets.Nearest(new(place.X, place.Z)) is not { } spot)
            return place;
        var half = CityPlan.Streets.Streets[spot.Street].Kind.Half;
        return CityLand.On(spot.Place + StreetNet.LeftOf(spot.Way) * (half - beforeKerb), above);
    }

    void Remember(Vector3 place) =>
        (beforeLast, last, isKnown) = (isKnown && Vector3.Distance(last, place) < Elsewhere ? last : place, place, true);

    static void PutBack(SceneObject walker, Vector3 place)
    {
        var inland = (place - walker.Transform.Position) with { Y = 0f };
        walker.Transform.SetPositionAndRotation(place, inland.LengthSquared() > 0.01f ? Rotations.Look(inland) : walker.Transform.Rotation);
        if (walker.GetComponent<RigidBody>() is { } body)
            body.Velocity = default;
        walker.GetComponent<ThirdPersonInput>()?.Camera.Alive()?.Jump();
    }
}
