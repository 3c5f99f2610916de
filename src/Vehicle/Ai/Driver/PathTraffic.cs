namespace Rigwork.AI;

/// <summary>Where all cars are along a path: worked out once a frame for everybody who drives there.</summary>
sealed class PathTraffic(VehicleAIPath path)
{
    /// <summary>Metres from the path beyond which a car is on another road.</summary>
    const float Lost = 30f;
    const float OtherLevel = 4f;
    /// <summary>Metres beside the road where a car is in nobody's way.</summary>
    const float Verge = 1f;

    readonly List<CarOnPath> cars = [];
    Vehicle[]? known;
    long seenFrame = -1;

    public List<CarOnPath> Cars => cars;

    public void Refresh()
    {
        if (seenFrame == Time.Frame) return;
        seenFrame = Time.Frame;
        if (ToolkitBehaviour.Manager is not { ActiveVehicles: { } vehicles }) return;
        if (known != vehicles) MeetCars(known = vehicles);
        foreach (var car in cars)
            if (car.Car && car.Car.Awaken) Follow(car);
            else car.IsOnRoad = false;
    }

    void MeetCars(Vehicle[] vehicles)
    {
        cars.RemoveAll(c => Array.IndexOf(vehicles, c.Car) < 0);
        foreach (var car in vehicles)
            if (car && !cars.Exists(c => ReferenceEquals(c.Car, car))) cars.Add(new(car));
    }

    void Follow(CarOnPath car)
    {
        var transform = car.Car.Transform;
        var position = transform.Position;
        car.Place = path.FollowPlace(car.Place, position, Lost);
        var point = path.SpacedPoints[car.Place].Curve;
        var way = position - point.position;
        // The point's right is the left of who drives there.
        var (along, aside) = (Vector3.Dot(way, point.forward), -Vector3.Dot(way, point.right));
        (car.Distance, car.Across) = (car.Place * path.SpacedPointsSpacing + along, aside + path.AcrossAt(car.Place));
        var velocity = car.Car.Stats.velocity;
        car.Velocity = Vector3.Dot(velocity, point.forward);
        car.Drift = car.Velocity * path.SlantAt(car.Place) - Vector3.Dot(velocity, point.right);

        var (ahead, turned) = (MathF.Abs(Vector3.Dot(transform.Forward, point.forward)),
            MathF.Abs(Vector3.Dot(transform.Forward, point.right)));
        car.Along = ahead * car.Length + turned * car.Width;
        car.Wide = ahead * car.Width + turned * car.Length;
        var (left, right) = path.RoomAt(car.Place);
        car.IsOnRoad = MathF.Abs(way.Y) < OtherLevel && aside > -left - Verge - car.Wide / 2f && aside < right + Verge + car.Wide / 2f;
    }
}
