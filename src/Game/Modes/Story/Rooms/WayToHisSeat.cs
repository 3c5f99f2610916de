using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// Lets the freed friend run ahead to the player's car and around it to the other door, and wait there until both get in.
/// </summary>
public sealed class WayToHisSeat : Component
{
    /// <summary>Distance to the car, in meters, within which both must be before the friend leaves the player.</summary>
    const float Near = 40f;

    /// <summary>
    /// Distance to the door, in meters, within which the friend goes straight there, because no path leads across a roadway.
    /// </summary>
    const float Straight = 9f;

    /// <summary>Maximum distance from the door to walkable ground, in meters.</summary>
    const float KerbDistance = 10f;

    /// <summary>Distance from the car's body, in meters, that the friend keeps on the way around it.</summary>
    const float Beside = 0.8f;

    /// <summary>Distance to the door, in meters, at which the friend has arrived.</summary>
    const float Arrived = 0.4f;

    /// <summary>Distance from the car's center, in meters, within which an obstacle is the car itself.</summary>
    const float OwnRoom = 4f;

    /// <summary>Height in meters at which the friend looks over hedges and parked cars.</summary>
    const float EyeHeight = 1.7f;

    /// <summary>Height in meters at which hedges and parked cars are in the way.</summary>
    const float KneeHeight = 0.5f;

    [Runtime]
    SceneObject? car;

    [Runtime]
    AIFormation following = null!;

    [Runtime]
    AIMovement legs = null!;

    [Runtime]
    bool goes;

    /// <summary>Returns the side where the player doesn't get in, as in <see cref="SeatWay"/>.</summary>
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
            goes = leaves;
            following.Enabled = !leaves;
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

    /// <summary>Returns whether no house is between the friend and the car.</summary>
    bool SeesCar() =>
        goes
        || !AIUtil.IsObstructed(
            Transform.Position + EyeHeight * Vector3.UnitY,
            car!.Transform.Position + EyeHeight * Vector3.UnitY,
            OwnRoom
        );

    /// <summary>Returns whether no hedge is in the way. Around a hedge, the friend takes the usual path.</summary>
    bool IsFree(Vector3 place) =>
        !AIUtil.IsObstructed(
            Transform.Position + KneeHeight * Vector3.UnitY,
            (place with { Y = Transform.Position.Y }) + KneeHeight * Vector3.UnitY,
            OwnRoom
        );

    /// <summary>Returns the door if the way there is free, or else the corner of the car that comes first.</summary>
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
