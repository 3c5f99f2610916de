using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// Finds where a driver can get out of a car. Runs in the driver's game, because the server doesn't know what stands around the car.
/// </summary>
static class RoomBesideCar
{
    /// <summary>Maximum distance from the car's center, in meters, at which a driver gets out.</summary>
    public const float MaxDistance = 9f;

    const float BodyRadius = 0.3f;
    const float HipHeight = 1f;
    const float BodyHeight = 1.8f;

    /// <summary>Height above the ground, in meters, up to which objects don't hinder a standing person.</summary>
    const float KneeHeight = 0.4f;

    /// <summary>Maximum drop from the car's position to the ground beside it, in meters.</summary>
    const float MaxStep = 1.6f;

    /// <summary>Distances from the car's body, in meters, at which to look for room.</summary>
    static readonly float[] distances = [0.6f, 1.2f, 2f, 3f, 4.5f];

    /// <summary>
    /// Directions in which to look for room: x to the right of the car, y ahead of it. The search starts behind the car, away from passing
    /// traffic.
    /// </summary>
    static readonly Vector2[] directions =
    [
        new(0f, -1f),
        new(0f, 1f),
        new(-1f, -1f),
        new(1f, -1f),
        new(-1f, 1f),
        new(1f, 1f),
        new(-1f, 0f),
        new(1f, 0f),
    ];

    const int Vehicles = 1 << Layers.Vehicles | 1 << Layers.VehicleWheels;
    const int Solid =
        Layers.All
        & ~(
            1 << Layers.GettingIn
            | 1 << Layers.Map
            | 1 << Layers.Character
            | 1 << Layers.Hitboxes
            | 1 << Layers.Covers
            | 1 << Layers.IgnoreRaycast
            | 1 << Layers.DrivingTriggers
        );

    /// <summary>Whether there is no room for the driver to get out, neither at the doors nor anywhere else around the car.</summary>
    public static bool IsWalledIn(CarModel car) => FindSide(car) == 0f && FindPosition(car) is null;

    /// <summary>Returns the side with room at the door: −1 for the driver's, 1 for the passenger's, or 0 if there is none.</summary>
    public static float FindSide(CarModel car)
    {
        var ground = car.Transform.Position.Y;
        foreach (var side in (ReadOnlySpan<float>)[-1f, 1f])
            if (SeatPath.Of(car, side, ground) is { } path && FindGround(car, path.Door) is not null)
                return side;
        return 0f;
    }

    /// <summary>Returns the nearest position around the car where a person can stand, or null if the car is walled in.</summary>
    public static Vector3? FindPosition(CarModel car)
    {
        var (box, at) = (car.BodyBounds, car.Transform);
        foreach (var distance in distances)
        foreach (var direction in directions)
        {
            var edge = new Vector3(direction.X * (box.Extents.X + distance), 0f, direction.Y * (box.Extents.Z + distance));
            if (FindGround(car, at.TransformPoint(box.Center with { Y = 0f } + edge)) is { } position)
                return position;
        }
        return null;
    }

    /// <summary>
    /// Returns the ground at a position, or null if a person can't stand there or if anything but vehicles is in the way.
    /// </summary>
    static Vector3? FindGround(CarModel car, Vector3 position)
    {
        var from = car.Transform.Position + HipHeight * Vector3.UnitY;
        var above = position + HipHeight * Vector3.UnitY;
        if (!Physics.Raycast(above, -Vector3.UnitY, out var ground, HipHeight + MaxStep, 1 << Layers.Ground))
            return null;
        var offset = above - from;
        if (Physics.SphereCast(from, BodyRadius, Vector3.Normalize(offset), out _, offset.Length(), Solid & ~Vehicles))
            return null;
        Span<Collider?> found = new Collider?[1];
        var (feet, head) = (
            ground.Point + (KneeHeight + BodyRadius) * Vector3.UnitY,
            ground.Point + (BodyHeight - BodyRadius) * Vector3.UnitY
        );
        return Physics.OverlapCapsule(feet, head, BodyRadius, found, Solid) == 0 ? ground.Point : null;
    }
}
