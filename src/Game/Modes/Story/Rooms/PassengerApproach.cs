using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// Lets the freed friend run ahead to the player's car and around it to the other door, and wait there until both get in.
/// </summary>
public sealed class PassengerApproach : Component
{
    /// <summary>Distance to the car, in meters, within which both the player and the friend must be before the friend runs ahead.</summary>
    const float Near = 40f;

    /// <summary>
    /// Distance to the door, in meters, within which the friend goes straight there, because no path leads across a roadway.
    /// </summary>
    const float Straight = 9f;

    /// <summary>Maximum distance from the door to walkable ground, in meters.</summary>
    const float CurbDistance = 10f;

    /// <summary>Distance from the car's body, in meters, that the friend keeps on the way around it.</summary>
    const float Beside = 0.8f;

    /// <summary>Distance to the door, in meters, at which the friend has arrived.</summary>
    const float Arrived = 0.4f;

    /// <summary>
    /// Distance from the end of a line of sight, in meters, within which obstacles are ignored, because they're the car itself.
    /// </summary>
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
    bool isRunningAhead;

    /// <summary>Returns the side where the friend gets in, opposite the player: −1 is left, 1 is right.</summary>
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
            || SeatPath.Of(model, SideBeside(model, leader.Transform.Position), Transform.Position.Y) is not { } path
        )
            return;
        var leaves = IsNear(leader.Transform) && IsNear(Transform) && SeesCar();
        if (leaves != isRunningAhead)
        {
            isRunningAhead = leaves;
            following.Enabled = !leaves;
            legs.Message("ToStopMoving");
        }
        if (!isRunningAhead)
            return;
        var distance = Flat(path.Door - Transform.Position).Length();
        if (distance < Arrived)
        {
            legs.Message("ToStopMoving");
            legs.Message("ToTurnTo", Util.HorizontalVector(path.EnterHeading));
            return;
        }
        var next = NextPosition(model, path);
        if ((distance > Straight || !IsFree(next)) && Navigation.FindNearest(path.Door, CurbDistance, out var curb))
            legs.Message("ToSprintTo", curb);
        else
            legs.Message("ToSprintInDirection", Vector3.Normalize(Flat(next - Transform.Position)));
        legs.Message("ToFaceWalkDirection");
    }

    bool IsNear(Transform one) => Vector3.Distance(one.Position, car!.Transform.Position) < Near;

    /// <summary>Returns whether no house is between the friend and the car. It's only checked until the friend runs ahead.</summary>
    bool SeesCar() =>
        isRunningAhead
        || !AIUtil.IsObstructed(
            Transform.Position + EyeHeight * Vector3.UnitY,
            car!.Transform.Position + EyeHeight * Vector3.UnitY,
            OwnRoom
        );

    /// <summary>Returns whether no hedge is in the way. Around a hedge, the friend takes the usual path.</summary>
    bool IsFree(Vector3 position) =>
        !AIUtil.IsObstructed(
            Transform.Position + KneeHeight * Vector3.UnitY,
            (position with { Y = Transform.Position.Y }) + KneeHeight * Vector3.UnitY,
            OwnRoom
        );

    /// <summary>Returns the door if the way there is free, or else the corner of the car that comes first.</summary>
    Vector3 NextPosition(CarModel model, SeatPath path)
    {
        var (at, half) = (model.Transform, model.BodyBounds.Extents);
        var here = at.InverseTransformPoint(Transform.Position);
        if (here.X * path.Side > half.X)
            return path.Door;
        var end = (half.Z + Beside) * (here.Z < 0f ? -1f : 1f);
        var isBeyondEnd = MathF.Abs(here.Z) > half.Z + Beside / 2f;
        return at.TransformPoint(new((isBeyondEnd ? path.Side : -path.Side) * (half.X + Beside), here.Y, end));
    }

    static Vector3 Flat(Vector3 offset) => offset with { Y = 0f };
}
