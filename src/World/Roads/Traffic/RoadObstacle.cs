using System.Numerics;

namespace ZarnWorld;

/// <summary>A circular obstacle on the road that doesn't follow a lane: part of a car, or a pedestrian.</summary>
/// <param name="Velocity">In m/s.</param>
/// <param name="Radius">In meters.</param>
/// <param name="IsPlayers">Whether it belongs to the player. After a while, cars back up to make room for the player.</param>
/// <param name="Car">The car that it belongs to, if that car is part of the traffic but off its lane.</param>
public readonly record struct RoadObstacle(
    Vector3 Place,
    Vector3 Velocity,
    float Radius,
    bool IsPlayers = false,
    TrafficCarState? Car = null
);
