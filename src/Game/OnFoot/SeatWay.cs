using System.Numerics;

namespace ZarnStudios;

/// <summary>The way between a car's seat and the ground beside its door: whoever gets in or out is carried along it.</summary>
/// <param name="Seat">Where the figure's own place is while it sits: on the ground, before the hips.</param>
/// <param name="Door">Where it stands beside the car: behind the door, which opens past it.</param>
/// <param name="Side">−1 left, where the driver's door is, 1 right.</param>
readonly record struct SeatWay(Vector3 Seat, Vector3 Door, float Heading, float Side, CarModel Car)
{
    /// <summary>Metres between the body's side and who stands at it.</summary>
    const float BesideBody = 0.6f;

    /// <summary>From the hips on a seat to the figure's own place, metres.</summary>
    const float BeforeHips = 0.4f;

    /// <summary>Between the edge of a swinging door and the middle of who stands there, metres.</summary>
    const float ClearOfDoor = 0.3f;

    /// <summary>None where a car has no seat.</summary>
    public static SeatWay? Of(CarModel? car, float side, float ground)
    {
        if (!car || car.DriverSeat.Alive() is not { } seat)
            return null;
        var at = car.Transform;
        var ahead = Vector3.Normalize(at.Forward with { Y = 0f });
        var right = new Vector3(ahead.Z, 0f, -ahead.X);
        var place = seat.Position + BeforeHips * ahead;
        var aside = car.BodyBounds.Extents.X + BesideBody - side * Vector3.Dot(place - at.Position, right);
        var door = place + side * aside * right - BehindDoor(car, side, place, ahead) * ahead;
        return new(place with { Y = ground }, door with { Y = ground }, at.EulerAngles.Y, side, car);
    }

    /// <summary>Metres behind the seat's place from where the door swings past him.</summary>
    static float BehindDoor(CarModel car, float side, Vector3 place, Vector3 ahead)
    {
        if (
            (side < 0f ? car.DriverDoor : car.PassengerDoor).Alive() is not { } hinge
            || hinge.GetComponent<MeshRenderer>()?.Mesh is not { } leaf
        )
            return 0f;
        var reach = -leaf.Bounds.Min.Z + ClearOfDoor;
        var behindHinge = MathF.Sqrt(MathF.Max(reach * reach - BesideBody * BesideBody, 0f));
        return MathF.Max(behindHinge - Vector3.Dot(hinge.Position - place, ahead), 0f);
    }

    /// <summary>Degrees: facing the car.</summary>
    public float HeadingIn => Heading - 90f * Side;

    /// <summary>Tells a figure's motions how it is carried.</summary>
    public void Prepare(Animator animator, bool isGettingIn)
    {
        var way = Vector3.Transform(Door - Seat, Rotations.FromEuler(0f, -Heading, 0f));
        // He gets in facing the car, and out of his seat as the car stands.
        animator.SetFloat(HumanMotions.SeatAhead, isGettingIn ? MathF.Abs(way.X) : way.Z);
        animator.SetFloat(HumanMotions.SeatAside, isGettingIn ? -way.Z * Side : way.X);
        animator.SetFloat(HumanMotions.SeatTurn, 90f * Side);
        CarSeats.Fit(animator, Car, Seat.Y);
    }

    /// <summary>On top of what the motion does: it begins at the door, facing the car.</summary>
    public void StepIn(Transform figure, float seconds)
    {
        var (way, turn, done) = (Door - figure.Position, Util.AngleBetween(Util.HorizontalAngle(figure.Forward), HeadingIn), 0f);
        Tween.Progress(seconds, share =>
        {
            if (figure.IsDestroyed)
                return;
            var step = share - done;
            done = share;
            figure.SetPositionAndRotation(figure.Position + step * way, figure.Rotation * Rotations.FromEuler(0f, step * turn, 0f));
        });
    }
}
