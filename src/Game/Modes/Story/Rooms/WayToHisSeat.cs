using System.Numerics;

namespace ZarnStudios;

/// <summary>The freed friend runs ahead once he sees the player's car, round it to his own door, and waits there until both get in.
/// </summary>
public sealed class WayToHisSeat : Component
{
    /// <summary>Metres to the car from which on he and whom he follows leave each other.</summary>
    const float Near = 40f;

    /// <summary>Metres to his door from which on he goes straight: no path leads over a carriageway. And from there to where one can walk.
    /// </summary>
    const float Straight = 9f,
        KerbDistance = 10f;

    /// <summary>Metres that he keeps to the body on his way round it, and at which he has arrived.</summary>
    const float Beside = 0.8f,
        Arrived = 0.4f;

    /// <summary>Metres to its middle within which what stands in the way is the car itself.</summary>
    const float OwnRoom = 4f;

    /// <summary>Over hedges and parked cars, metres; and not over them.</summary>
    const float EyeHeight = 1.7f,
        KneeHeight = 0.5f;

    [Runtime]
    SceneObject? car;

    [Runtime]
    AIFormation following = null!;

    [Runtime]
    AIMovement legs = null!;

    [Runtime]
    bool goes;

    /// <summary>The door at which the player doesn't get in, as of <see cref="SeatWay"/>.</summary>
    public static float SideBeside(CarModel car, Vector3 player) =>
        car.Transform.InverseTransformPoint(player).X > car.BodyBounds.Extents.X ? -1f : 1f;

    protected override void OnStart() => (following, legs) = (GetComponent<AIFormation>()!, GetComponent<AIMovement>()!);

    protected override void OnEnabled() => Hear(Events.UIGamePlay.Story1SpawnCar, came => car = came);

    protected override void OnFrame()
    {
        if (
            !car
            || car.GetComponent<CarModel>() is not { } model
            || GetComponent<CharacterMotor>() is not { isGetInCar: false }
            || following.Leader.Alive() is not { } leader
            || SeatWay.Of(model, SideBeside(model, leader.Transform.Position), Transform.Position.Y) is not { } way
        )
            return;
        var leaves = IsNear(leader.Transform) && IsNear(Transform) && SeesCar();
        if (leaves != goes)
        {
            (goes, following.Enabled) = (leaves, !leaves);
            legs.Message("ToStopMoving");
        }
        if (!goes)
            return;
        var distance = Flat(way.Door - Transform.Position).Length();
        if (distance < Arrived)
        {
            legs.Message("ToStopMoving");
            legs.Message("ToTurnTo", Util.HorizontalVector(way.HeadingIn));
            return;
        }
        var next = NextPlace(model, way);
        if ((distance > Straight || !IsFree(next)) && Navigation.FindNearest(way.Door, KerbDistance, out var kerb))
            legs.Message("ToSprintTo", kerb);
        else
            legs.Message("ToSprintInDirection", Vector3.Normalize(Flat(next - Transform.Position)));
        legs.Message("ToFaceWalkDirection");
    }

    bool IsNear(Transform one) => Vector3.Distance(one.Position, car!.Transform.Position) < Near;

    /// <summary>No house is between them.</summary>
    bool SeesCar() =>
        goes
        || !AIUtil.IsObstructed(
            Transform.Position + EyeHeight * Vector3.UnitY,
            car!.Transform.Position + EyeHeight * Vector3.UnitY,
            OwnRoom
        );

    /// <summary>No hedge is between: round that he goes as everybody does.</summary>
    bool IsFree(Vector3 place) =>
        !AIUtil.IsObstructed(
            Transform.Position + KneeHeight * Vector3.UnitY,
            (place with { Y = Transform.Position.Y }) + KneeHeight * Vector3.UnitY,
            OwnRoom
        );

    /// <summary>Straight to the door, or first to the corner of the car that lies before it.</summary>
    Vector3 NextPlace(CarModel model, SeatWay way)
    {
        var (at, half) = (model.Transform, model.BodyBounds.Extents);
        var here = at.InverseTransformPoint(Transform.Position);
        if (here.X * way.Side > half.X)
            return way.Door;
        var end = (half.Z + Beside) * (here.Z < 0f ? -1f : 1f);
        var isBeyondEnd = MathF.Abs(here.Z) > half.Z + Beside / 2f;
        return at.TransformPoint(new((isBeyondEnd ? way.Side : -way.Side) * (half.X + Beside), here.Y, end));
    }

    static Vector3 Flat(Vector3 way) => way with { Y = 0f };
}
