using System.Numerics;
using Rigwork.AI;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>Tells a simulated player how to follow the road: carefully, and without looking at other cars.</summary>
static class RoadSense
{
    /// <summary>Acceleration that the driver expects in bends and when braking, in m/s².</summary>
    const float Grip = 4f;

    const float MaxSpeed = 40f;

    /// <summary>Distance over which the driver looks for bends, in meters.</summary>
    const float ViewDistance = 150f;

    /// <summary>Difference to the wanted speed, in m/s, up to which the driver lets the car roll.</summary>
    const float SpeedTolerance = 1f;

    /// <summary>Returns the steering, −1 to 1 from left to right, and the pedal: 1 for the throttle, −1 for the brake.</summary>
    public static (float Steer, int Pedal) Follow(Vehicle car, VehicleAIPath path)
    {
        var speed = car.Stats.currentSpeed / 3.6f;
        var from = path.ClosestSpacedPointIndex(car.Transform.Position);
        var (wanted, distance, target) = (MaxSpeed, 0f, (Vector3?)null);
        for (var i = from; distance < ViewDistance && i < from + path.SpacedPointsCount - 1; i++)
        {
            var (here, next) = (path.GetSpacedPoint(i).Curve, path.GetSpacedPoint(i + 1).Curve);
            wanted = MathF.Min(wanted, MathF.Sqrt(Grip / MathF.Max(MathF.Abs(here.curvature), 0.001f) + 2f * Grip * distance));
            distance += Vector3.Distance(here.position, next.position);
            if (target is null && distance > 6f + 0.8f * speed)
                target = next.position;
        }
        var offset = car.Transform.InverseTransformPoint(target ?? path.GetSpacedPoint(from).Curve.position);
        var degrees = MathF.Atan2(offset.X, offset.Z) * (180f / MathF.PI);
        var steer = Math.Clamp(degrees / MathF.Max(car.Stats.maximumSteerAngle, 1f), -1f, 1f);
        if (speed < wanted - SpeedTolerance)
            return (steer, 1);
        return (steer, speed > wanted + SpeedTolerance ? -1 : 0);
    }
}
