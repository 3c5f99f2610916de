namespace Rigwork.AI;

/// <summary>A car, or a thing that lies there, as those see it who drive along the same road.</summary>
sealed class RoadUser
{
    public readonly Vehicle? Car;
    public readonly Collider? Thing;

    /// <summary>Metres.</summary>
    public readonly float Length,
        Width;

    /// <summary>Index of the path's nearest point.</summary>
    public int Place = -1;

    /// <summary>Metres from the path's first point, and to the right of the road's middle.</summary>
    public float Distance,
        Across;

    /// <summary>m/s along the road, negative for who comes towards, and to its right.</summary>
    public float Velocity,
        Drift;

    /// <summary>Metres that it takes up along and across the road: a car that stands across it is wide.</summary>
    public float Along,
        Wide;
    public bool IsOnRoad;

    public RoadUser(Vehicle car) => (Car, Length, Width) = (car, car.Bounds.Size.Z, car.Bounds.Size.X);

    public RoadUser(Collider thing)
    {
        Thing = thing;
        Length = Width = thing.Bounds.Size is var size ? MathF.Max(size.X, size.Z) : 0f;
    }

    /// <summary>In the world, seen from above.</summary>
    /// <param name="index">0 to 3.</param>
    public Vector3 Corner(int index)
    {
        var bounds = Car is { } car ? car.Bounds : Thing!.Bounds;
        var corner =
            bounds.Centre
            + new Vector3(index % 2 == 0 ? -bounds.Extents.X : bounds.Extents.X, 0f, index < 2 ? -bounds.Extents.Z : bounds.Extents.Z);
        return Car is null ? corner : Car.Transform.TransformPoint(corner);
    }
}
