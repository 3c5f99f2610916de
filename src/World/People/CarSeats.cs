using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Brings somebody from beside a car's door into its seat, and out again, by motions that carry his body. Whoever moves the body has to
/// follow them: see <see cref="IRootMover"/>.
/// </summary>
public static class CarSeats
{
    /// <summary>Metres from the floor under the pedals to the ankles that rest on them.</summary>
    const float UnderAnkles = 0.075f;

    /// <summary>Seconds from standing to sitting.</summary>
    public const float Seconds = CarSeatMotion.Seconds;

    /// <summary>He stands beside the door on the ground, looking to the car; at the end he sits where <see cref="AtTheWheel"/> has
    /// him.</summary>
    public static void GetIn(Animator figure, CarModel car)
    {
        var (place, turn) = PlaceAtWheel(car);
        Tell(figure, car, figure.Transform, place, turn);
        figure.SetTrigger(MotionNames.EnterCar);
    }

    /// <summary>From the seat to a place beside the car.</summary>
    /// <param name="feet">On the ground.</param>
    /// <param name="heading">Degrees that he looks to at the end.</param>
    public static void GetOut(Animator figure, CarModel car, Vector3 feet, float heading)
    {
        var (place, turn) = PlaceAtWheel(car);
        figure.Transform.SetParent(null);
        figure.Transform.LocalScale = Vector3.One;
        figure.Transform.SetPositionAndRotation(place with { Y = feet.Y }, Rotations.FromEuler(0f, turn, 0f));
        figure.SetBool(HumanMotions.Sits, false);
        Tell(figure, car, figure.Transform, feet, heading);
        // He is where the motion has him, so nothing needs to flow.
        figure.Play("Exit car");
        figure.Refresh();
    }

    /// <summary>From now on he sits there, his hands on his thighs.</summary>
    public static void SitBesideDriver(Animator figure, CarModel car)
    {
        var seat = car.DriverSeat.Alive() ?? throw new ArgumentException($"{car.CarId} has no seat.", nameof(car));
        var (size, place) = (car.DriverPose.Size, seat.LocalPosition);
        figure.Transform.SetParent(seat.Parent, keepWorldPose: false);
        // He is placed on the ground below, which the motion measures from.
        figure.Transform.LocalPosition = new(-place.X, 0f, place.Z + SittingMotion.HipsBehind * size);
        figure.Transform.LocalScale = new(size);
        figure.SetFloat(HumanMotions.SeatHeight, place.Y / size);
        figure.SetFloat(HumanMotions.SeatFloor, (car.Pedals!.LocalPosition.Y - UnderAnkles) / size);
        figure.SetFloat(HumanMotions.LeanBack, car.DriverPose.Lean);
        figure.SetBool(HumanMotions.Sits, true);
        figure.Play("Sit");
        figure.Refresh();
    }

    /// <summary>Where the ground under him would be, and which way he looks.</summary>
    static (Vector3 Place, float Heading) PlaceAtWheel(CarModel car)
    {
        var seat = car.DriverSeat.Alive() ?? throw new ArgumentException($"{car.CarId} has no seat.", nameof(car));
        return (seat.TransformPoint(new(0f, 0f, SittingMotion.HipsBehind * car.DriverPose.Size)), car.Transform.EulerAngles.Y);
    }

    static void Tell(Animator figure, CarModel car, Transform from, Vector3 to, float heading)
    {
        var way = from.InverseTransformPoint(to);
        figure.SetFloat(HumanMotions.SeatAside, way.X);
        figure.SetFloat(HumanMotions.SeatAhead, way.Z);
        figure.SetFloat(HumanMotions.SeatTurn, MathF.IEEERemainder(heading - from.EulerAngles.Y, 360f));
        Fit(figure, car, from.Position.Y);
    }

    /// <summary>Tells a figure's motions how he sits in this car: his feet don't hang through its floor, nor his head through the
    /// roof.</summary>
    /// <param name="ground">Height of the ground that he stands on beside it.</param>
    public static void Fit(Animator figure, CarModel car, float ground)
    {
        figure.SetFloat(HumanMotions.SeatHeight, car.DriverSeat!.Position.Y - car.DriverPose.Slouch - ground);
        figure.SetFloat(HumanMotions.SeatFloor, car.Pedals.Alive() is { } pedals ? pedals.Position.Y - UnderAnkles - ground : 0f);
        figure.SetFloat(HumanMotions.LeanBack, car.DriverPose.Lean);
    }
}
