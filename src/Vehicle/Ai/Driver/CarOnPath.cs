namespace Rigwork.AI;

/// <summary>A car as those see it who drive along the same path.</summary>
sealed class CarOnPath(Vehicle car)
{
    public readonly Vehicle Car = car;
    public readonly float Length = car.Bounds.Size.Z, Width = car.Bounds.Size.X;
    public int Place = -1;
    /// <summary>Metres from the path's first point, and to the right of the path.</summary>
    public float Distance, Beside;
    /// <summary>m/s along the path, negative for who comes towards, and to its right.</summary>
    public float Velocity, Drift;
    /// <summary>Metres that it takes up along and across the path: a car that stands across the road is wide.</summary>
    public float Along, Across;
    public bool IsOnRoad;
}
