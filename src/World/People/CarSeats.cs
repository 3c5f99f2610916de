using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Moves a character from beside a car's door into its seat, and out again, by animations with root motion. The component that moves the
/// character must apply this motion: see <see cref="IRootMover"/>.
/// </summary>
public static class CarSeats
{
    /// <summary>Height of the ankles above the floor when the feet rest on the pedals, in meters.</summary>
    const float UnderAnkles = 0.075f;

    /// <summary>Duration of getting in or out, in seconds.</summary>
    public const float Seconds = CarSeatMotion.Seconds;

    /// <summary>
    /// Starts getting in. The character must stand beside the door, facing the car, and ends up seated as <see cref="AtTheWheel"/> expects.
    /// </summary>
    public static void GetIn(Animator figure, CarModel car)
    {
        var (position, turn) = PlaceAtWheel(car);
        SetSeatParameters(figure, car, figure.Transform, position, turn);
        figure.SetTrigger(MotionNames.EnterCar);
    }

    /// <summary>Starts getting out of the seat, to a place beside the car.</summary>
    /// <param name="feet">Where the character stands at the end, on the ground.</param>
    /// <param name="heading">Direction that the character faces at the end, in degrees.</param>
    public static void GetOut(Animator figure, CarModel car, Vector3 feet, float heading)
    {
        var (position, turn) = PlaceAtWheel(car);
        figure.Transform.SetParent(null);
        figure.Transform.LocalScale = Vector3.One;
        figure.Transform.SetPositionAndRotation(position with { Y = feet.Y }, Rotations.FromEuler(0f, turn, 0f));
        figure.SetBool(HumanMotions.Sits, false);
        SetSeatParameters(figure, car, figure.Transform, feet, heading);
        // The character is already where the animation starts, so no transition is needed.
        figure.Play("Exit car");
        figure.Refresh();
    }

    /// <summary>Seats a passenger beside the driver, hands on the thighs.</summary>
    public static void SitBesideDriver(Animator figure, CarModel car)
    {
        var seat = car.DriverSeat.Alive() ?? throw new ArgumentException($"{car.CarId} has no seat.", nameof(car));
        var (size, position) = (car.DriverPose.Size, seat.LocalPosition);
        figure.Transform.SetParent(seat.Parent, keepWorldPose: false);
        // Place the figure on the ground below the seat, because the animation measures the seat's height from there.
        figure.Transform.LocalPosition = new(-position.X, 0f, position.Z + SittingMotion.HipsBehind * size);
        figure.Transform.LocalScale = new(size);
        figure.SetFloat(HumanMotions.SeatHeight, position.Y / size);
        figure.SetFloat(HumanMotions.SeatFloor, (car.Pedals!.LocalPosition.Y - UnderAnkles) / size);
        figure.SetFloat(HumanMotions.LeanBack, car.DriverPose.Lean);
        figure.SetBool(HumanMotions.Sits, true);
        figure.Play("Sit");
        figure.Refresh();
    }

    /// <summary>Returns the position and heading, in degrees, of a figure seated at the wheel.</summary>
    static (Vector3 Place, float Heading) PlaceAtWheel(CarModel car)
    {
        var seat = car.DriverSeat.Alive() ?? throw new ArgumentException($"{car.CarId} has no seat.", nameof(car));
        return (seat.TransformPoint(new(0f, 0f, SittingMotion.HipsBehind * car.DriverPose.Size)), car.Transform.EulerAngles.Y);
    }

    static void SetSeatParameters(Animator figure, CarModel car, Transform from, Vector3 to, float heading)
    {
        var offset = from.InverseTransformPoint(to);
        figure.SetFloat(HumanMotions.SeatAside, offset.X);
        figure.SetFloat(HumanMotions.SeatAhead, offset.Z);
        figure.SetFloat(HumanMotions.SeatTurn, MathF.IEEERemainder(heading - from.EulerAngles.Y, 360f));
        Fit(figure, car, from.Position.Y);
    }

    /// <summary>Fits the sitting animation to this car, so the feet don't go through the floor or the head through the roof.</summary>
    /// <param name="ground">Height of the ground beside the car.</param>
    public static void Fit(Animator figure, CarModel car, float ground)
    {
        figure.SetFloat(HumanMotions.SeatHeight, car.DriverSeat!.Position.Y - car.DriverPose.Slouch - ground);
        figure.SetFloat(HumanMotions.SeatFloor, car.Pedals.Alive() is { } pedals ? pedals.Position.Y - UnderAnkles - ground : 0f);
        figure.SetFloat(HumanMotions.LeanBack, car.DriverPose.Lean);
    }
}
