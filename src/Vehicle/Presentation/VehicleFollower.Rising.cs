namespace Rigwork.Core;

public partial class VehicleFollower
{
    /// <summary>Extra height of the camera, in meters, to look over anything that hides a maneuvering car.</summary>
    [Runtime]
    float rise;

    /// <summary>
    /// Raises the camera during slow maneuvers if something hides the near end of the player's car, such as a hedge or a parked car.
    /// </summary>
    /// <param name="camera">Position of the camera without the extra height.</param>
    void RiseOverObstacles(Vehicle car, Vector3 camera)
    {
        // In meters.
        const float Step = 0.5f;
        const float MaxRise = 2.5f;
        const float BelowCeiling = 0.4f;

        const float Slow = 15f; // km/h
        const float Rate = 2.5f; // per second
        var wanted = 0f;
        if (car.Stats.currentSpeed < Slow)
        {
            var middle = car.Transform.TransformPoint(car.Bounds.Center);
            var limit = MathF.Min(MaxRise, MathF.Min(Room(camera), Room(middle with { Y = camera.Y })));
            while (wanted < limit && IsTailHidden(car, middle, camera + Vector3.UnitY * wanted))
                wanted = MathF.Min(wanted + Step, limit);
        }
        rise = Utility.Lerp(rise, wanted, Time.Delta * Rate);

        float Room(Vector3 from) =>
            Physics.Raycast(from, Vector3.UnitY, out var ceiling, MaxRise + BelowCeiling, SceneryMask)
                ? MathF.Max(ceiling.Distance - BelowCeiling, 0f)
                : MaxRise;
    }

    /// <summary>
    /// Whether the end of the car that faces the camera is mostly hidden at bumper height. A post doesn't hide it, but half a car does.
    /// </summary>
    bool IsTailHidden(Vehicle car, Vector3 middle, Vector3 eye)
    {
        const float AtBumper = 0.35f; // Share of the car's height.
        const float Apart = 0.7f; // Share of half the car's width.
        var (half, at) = (car.Bounds.Extents, car.Transform);
        var offset = at.InverseTransformVector(eye - middle) with { Y = 0f };
        var toEdge = MathF.Min(half.X / MathF.Max(MathF.Abs(offset.X), 1e-3f), half.Z / MathF.Max(MathF.Abs(offset.Z), 1e-3f));
        var bumper = middle + at.TransformVector(offset * toEdge) + at.Up * (half.Y * (2f * AtBumper - 1f));
        var aside = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, eye - middle)) * (half.X * Apart);
        var hidden = 0;
        for (var side = -1; side <= 1; side++)
            hidden += IsBetween(bumper + side * aside) ? 1 : 0;
        return hidden >= 2;

        // Test both directions: a ray misses a collider that it starts in, and the camera or the bumper may be inside a hedge.
        bool IsBetween(Vector3 point) => Hits(eye, point) || Hits(point, eye);

        bool Hits(Vector3 from, Vector3 to)
        {
            var (line, mask) = (to - from, obstaclesMask & ~(1 << Settings.vehicleWheelsLayer));
            return Physics.Raycast(from, Vector3.Normalize(line), out var hit, line.Length(), mask) && !hit.Transform.IsChildOf(at);
        }
    }
}
