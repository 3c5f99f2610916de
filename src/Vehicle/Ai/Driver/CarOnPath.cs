namespace Rigwork.AI;

/// <summary>A car as those see it who drive along the same path.</summary>
sealed class CarOnPath(Vehicle car)
{
    public readonly Vehicle Car = car;
    public readonly float Length = car.Bounds.Size.Z, Width = car.Bounds.Size.X;
    public int Place = -1;
    /// <summary>Metres from the path's first point, and to the right of the road's middle.</summary>
    public float Distance, Across;
    /// <summary>m/s along the road, negative for who comes towards, and to its right.</summary>
    public float Velocity, Drift;
    /// <summary>Metres that it takes up along and across the road: a car that stands across it is wide.</summary>
    public float Along, Wide;
    public bool IsOnRoad;
}
