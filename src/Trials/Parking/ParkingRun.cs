using System.Numerics;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>
/// Parks with the keys, like a player who knows the way: follows points on the ground, forward and backward, and stops at the last one.
/// </summary>
sealed class ParkingRun : Component
{
    const float LookAheadDistance = 2.2f;
    const float Wheelbase = 2.5f;

    /// <summary>Maximum speed, in m/s.</summary>
    const float MaxSpeed = 3.4f;

    /// <summary>Speed at the end of a leg, in m/s.</summary>
    const float EndSpeed = 0.8f;

    /// <summary>Steering error, in degrees, up to which no key is pressed.</summary>
    const float SteerTolerance = 2.5f;

    [Authored]
    public ParkModeManager Levels = null!;

    [Runtime]
    int level = -1;

    [Runtime]
    int leg;

    [Runtime]
    float along;

    protected override void OnFrame()
    {
        var input = Game.Current.Input;
        if (!Levels.started || !Levels.carGo || Levels.parkPrefab is not { } park)
        {
            Press(0f, 0f, isStopping: false);
            return;
        }
        var name = park.Name.Replace("(Clone)", "");
        var legs = ParkingPaths.For(name);
        if (level != Levels.parkIndex)
        {
            level = Levels.parkIndex;
            leg = 0;
            along = 0f;
            if (legs.Length == 0)
                Log.Error($"ParkingWays has no way into \"{name}\".");
        }
        if (leg >= legs.Length)
        {
            Press(0f, 0f, isStopping: true);
            return;
        }

        var (car, path) = (Levels.carGo, legs[leg]);
        var direction = path.IsBackward ? -1f : 1f;
        var speed = Vector3.Dot(car.Rigidbody!.Velocity, car.Transform.Forward) * direction;
        var (length, position) = (LengthOf(path.Points), Flat(car.Transform.Position));
        while (
            along < length && Vector2.Distance(At(path.Points, along + 0.2f), position) < Vector2.Distance(At(path.Points, along), position)
        )
            along += 0.2f;
        var left = length - along;
        if (left < 0.25f)
        {
            Press(0f, 0f, isStopping: true);
            if (MathF.Abs(speed) < 0.1f)
            {
                leg++;
                along = 0f;
            }
            return;
        }

        // Beyond its last point, the path goes straight on.
        var target = At(path.Points, along + LookAheadDistance);
        var seen = car.Transform.InverseTransformPoint(new(target.X, car.Transform.Position.Y, target.Y));
        var wanted = MathF.Atan(Wheelbase * 2f * seen.X / (seen.X * seen.X + seen.Z * seen.Z)) * 180f / MathF.PI;
        var missing = wanted - car.Stats.steerAngle;
        var steer = MathF.Abs(missing) < SteerTolerance ? 0f : MathF.Sign(missing);
        var goal = MathF.Min(MaxSpeed, MathF.Max(EndSpeed, MathF.Sqrt(2f * 0.9f * left)));
        float pedal;
        if (speed < goal - 0.2f)
            pedal = direction;
        else
            pedal = speed > goal + 0.5f ? -direction : 0f;
        Press(steer, pedal, isStopping: false);

        void Press(float steer, float pedal, bool isStopping)
        {
            input.Set(Key.A, steer < 0f);
            input.Set(Key.D, steer > 0f);
            input.Set(Key.W, pedal > 0f);
            input.Set(Key.S, pedal < 0f);
            input.Set(Key.Space, isStopping);
        }
    }

    static Vector2 Flat(Vector3 position) => new(position.X, position.Z);

    static float LengthOf(Vector2[] points)
    {
        var length = 0f;
        for (var i = 0; i + 1 < points.Length; i++)
            length += Vector2.Distance(points[i], points[i + 1]);
        return length;
    }

    static Vector2 At(Vector2[] points, float distance)
    {
        for (var i = 0; ; i++)
        {
            var part = Vector2.Distance(points[i], points[i + 1]);
            if (distance <= part || i + 2 == points.Length)
                return points[i] + (points[i + 1] - points[i]) * (distance / part);
            distance -= part;
        }
    }
}
