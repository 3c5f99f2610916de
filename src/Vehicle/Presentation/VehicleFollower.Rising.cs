namespace Rigwork.Core;

public partial class VehicleFollower
{
    /// <summary>Metres that the camera stands higher, to look over what would hide a car that manoeuvres.</summary>
    [Runtime]
    float rise;

    /// <summary>
    /// A hedge or a parked car behind the own one hides just where one wants to look. Before a wall, where <see cref="GiveWay"/> lets
    /// the camera come near, one looks down on the tail.
    /// </summary>
    /// <param name="camera">Where it would stand by itself.</param>
    void RiseOverObstacles(Vehicle car, Vector3 camera)
    {
        const float Step = 0.5f,
            Most = 2.5f,
            BelowCeiling = 0.4f; // m
        const float Slow = 15f,
            Rate = 2.5f; // km/h, 1/s
        var wanted = 0f;
        if (car.Stats.currentSpeed < Slow)
        {
            var middle = car.Transform.TransformPoint(car.Bounds.Centre);
            var most = MathF.Min(Most, MathF.Min(Room(camera), Room(middle with { Y = camera.Y })));
            while (wanted < most && IsTailHidden(car, middle, camera + Vector3.UnitY * wanted))
                wanted = MathF.Min(wanted + Step, most);
        }
        rise = Utility.Lerp(rise, wanted, Time.Delta * Rate);

        float Room(Vector3 from) =>
            Physics.Raycast(from, Vector3.UnitY, out var ceiling, Most + BelowCeiling, SceneryMask)
                ? MathF.Max(ceiling.Distance - BelowCeiling, 0f)
                : Most;
    }

    /// <summary>
    /// Most of that end of the car that one looks at, at the height of its bumper. A post doesn't hide it, half a car does.
    /// </summary>
    bool IsTailHidden(Vehicle car, Vector3 middle, Vector3 eye)
    {
        const float AtBumper = 0.35f,
            Apart = 0.7f; // of the car's height and half width
        var (half, at) = (car.Bounds.Extents, car.Transform);
        var way = at.InverseTransformVector(eye - middle) with { Y = 0f };
        var toEdge = MathF.Min(half.X / MathF.Max(MathF.Abs(way.X), 1e-3f), half.Z / MathF.Max(MathF.Abs(way.Z), 1e-3f));
        var bumper = middle + at.TransformVector(way * toEdge) + at.Up * (half.Y * (2f * AtBumper - 1f));
        var aside = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, eye - middle)) * (half.X * Apart);
        var hidden = 0;
        for (var side = -1; side <= 1; side++)
            hidden += IsBetween(bumper + side * aside) ? 1 : 0;
        return hidden >= 2;

        // From both ends: a ray doesn't meet what it begins in, and the camera as well as the bumper may stand in a hedge.
        bool IsBetween(Vector3 point) => Hits(eye, point) || Hits(point, eye);

        bool Hits(Vector3 from, Vector3 to)
        {
            var (line, mask) = (to - from, obstaclesMask & ~(1 << Settings.vehicleWheelsLayer));
            return Physics.Raycast(from, Vector3.Normalize(line), out var hit, line.Length(), mask) && !hit.Transform.IsChildOf(at);
        }
    }
}
