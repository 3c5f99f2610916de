using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// The path between a car's seat and the ground beside its door. Animations with root motion move a character along it.
/// </summary>
/// <param name="Seat">Position of the character's object while sitting: on the ground, in front of the hips.</param>
/// <param name="Door">Position beside the car, far enough back for the door to open past the character.</param>
/// <param name="Side">−1 for the left, where the driver's door is; 1 for the right.</param>
public readonly record struct SeatPath(Vector3 Seat, Vector3 Door, float Heading, float Side, CarModel Car)
{
    /// <summary>Duration of getting in or out, in seconds.</summary>
    public const float Seconds = CarSeatMotion.Seconds;

    /// <summary>Seconds in which the character steps to the door.</summary>
    const float StepSeconds = 0.4f;

    /// <summary>Distance between the car's side and a character standing next to it, in meters.</summary>
    const float BesideBody = 0.6f;

    /// <summary>Distance from the hips on a seat forward to the character's position, in meters.</summary>
    const float BeforeHips = 0.4f;

    /// <summary>
    /// Minimum distance between the edge of a swinging door and the center of a character standing beside the car, in meters.
    /// </summary>
    const float ClearOfDoor = 0.3f;

    /// <summary>Returns null if the car has no seat.</summary>
    public static SeatPath? Of(CarModel? car, float side, float ground)
    {
        if (!car || car.DriverSeat.Alive() is not { } seat)
            return null;
        var at = car.Transform;
        var ahead = Vector3.Normalize(at.Forward with { Y = 0f });
        var right = new Vector3(ahead.Z, 0f, -ahead.X);
        var position = seat.Position + BeforeHips * ahead;
        var aside = car.BodyBounds.Extents.X + BesideBody - side * Vector3.Dot(position - at.Position, right);
        var door = position + side * aside * right - BehindDoor(car, side, position, ahead) * ahead;
        return new(position with { Y = ground }, door with { Y = ground }, at.EulerAngles.Y, side, car);
    }

    /// <summary>Returns how far behind the seat's position a character must stand for the door to swing past, in meters.</summary>
    static float BehindDoor(CarModel car, float side, Vector3 position, Vector3 ahead)
    {
        if (
            (side < 0f ? car.DriverDoor : car.PassengerDoor).Alive() is not { } hinge
            || hinge.GetComponent<MeshRenderer>()?.Mesh is not { } leaf
        )
            return 0f;
        var reach = -leaf.Bounds.Min.Z + ClearOfDoor;
        var behindHinge = MathF.Sqrt(MathF.Max(reach * reach - BesideBody * BesideBody, 0f));
        return MathF.Max(behindHinge - Vector3.Dot(hinge.Position - position, ahead), 0f);
    }

    /// <summary>Heading of a character who faces the car from its side, in degrees.</summary>
    public float EnterHeading => Heading - 90f * Side;

    /// <summary>Starts getting in. The character must stand near the door.</summary>
    public void GetIn(Animator figure)
    {
        Prepare(figure, isGettingIn: true);
        figure.SetTrigger(MotionNames.EnterCar);
        StepToDoor(figure.Transform);
    }

    /// <summary>Starts getting out. The character must be at <see cref="Seat"/>, facing forward.</summary>
    public void GetOut(Animator figure)
    {
        Prepare(figure, isGettingIn: false);
        // The character is already where the animation starts, so no transition is needed.
        figure.Play("Exit car");
    }

    /// <summary>Passes the path to the character's animations.</summary>
    void Prepare(Animator animator, bool isGettingIn)
    {
        var offset = Vector3.Transform(Door - Seat, Rotations.FromEuler(0f, -Heading, 0f));
        // The character gets in facing the car, and gets out facing forward.
        animator.SetFloat(HumanMotions.SeatAhead, isGettingIn ? MathF.Abs(offset.X) : offset.Z);
        animator.SetFloat(HumanMotions.SeatAside, isGettingIn ? -offset.Z * Side : offset.X);
        animator.SetFloat(HumanMotions.SeatTurn, 90f * Side);
        // Fit the pose to this car, so the feet don't go through the floor or the head through the roof.
        animator.SetFloat(HumanMotions.SeatHeight, Car.DriverSeat!.Position.Y - Car.DriverPose.Slouch - Seat.Y);
        animator.SetFloat(
            HumanMotions.SeatFloor,
            Car.Pedals.Alive() is { } pedals ? pedals.Position.Y - SittingMotion.AnklesAboveFloor - Seat.Y : 0f
        );
        animator.SetFloat(HumanMotions.LeanBack, Car.DriverPose.Lean);
    }

    /// <summary>
    /// Moves the character to the door and turns it toward the car. This adds to the movement of the animation, which assumes that the
    /// character starts at the door.
    /// </summary>
    void StepToDoor(Transform figure)
    {
        var (offset, turn, done) = (Door - figure.Position, Util.AngleBetween(Util.HorizontalAngle(figure.Forward), EnterHeading), 0f);
        Tween.Progress(StepSeconds, share =>
        {
            if (figure.IsDestroyed)
                return;
            var step = share - done;
            done = share;
            figure.SetPositionAndRotation(figure.Position + step * offset, figure.Rotation * Rotations.FromEuler(0f, step * turn, 0f));
        });
    }
}
