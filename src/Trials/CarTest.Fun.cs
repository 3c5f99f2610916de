using System.Numerics;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <remarks>What makes a car fun: how it slides, leans, and climbs, and what happens beside the road.</remarks>
public sealed partial class CarTest
{
    const float Degrees = 180f / MathF.PI;

    /// <summary>Maximum roll in the hard turn of the grip test, in degrees.</summary>
    float lean;

    float Lean => MathF.Asin(Math.Clamp(car.Transform.Right.Y, -1f, 1f)) * Degrees;

    /// <summary>Angle between the car's heading and its direction of movement, in degrees.</summary>
    float Slide => car.Stats.localVelocity.Length() < 2f ? 0f : MathF.Atan2(car.Stats.localVelocity.X, car.Stats.localVelocity.Z) * Degrees;

    void MeasureFun(JsonObject figures)
    {
        figures["leanDegrees"] = Rounded(lean);
        figures["handbrakeTurnDegrees"] = HandbrakeTurn();
        var (slide, seconds) = ThrottleSlide();
        figures["throttleSlideDegrees"] = Rounded(slide);
        figures["throttleSlideSeconds"] = Rounded(seconds);
        figures["climbKmhAfter4Seconds"] = Climb();
        figures["gravelFrom140Metres"] = GravelBrakingDistance();
    }

    /// <summary>Steers and pulls the handbrake at 70 km/h. Returns how far the car has turned when it stops, in degrees.</summary>
    JsonNode? HandbrakeTurn()
    {
        Start();
        Hold(Key.W);
        if (!Until(() => Speed >= 70f, 60f))
            return null;
        Release(Key.W);
        Hold(Key.D);
        Drive(0.25f);
        Hold(Key.Space);
        var (turned, heading) = (0f, car.Transform.EulerAngles.Y);
        for (var time = 0f; time < 6f && Speed > 3f; time += FrameSeconds)
        {
            Frame();
            var now = car.Transform.EulerAngles.Y;
            turned += MathF.IEEERemainder(now - heading, 360f);
            heading = now;
        }
        return Rounded(turned);
    }

    /// <summary>
    /// Starts a slide with the handbrake, then holds it with the throttle, like a player with keys. Returns the average angle of the slide
    /// and how long it stays between 12 and 60 degrees, at most 20 s.
    /// </summary>
    (float Degrees, float Seconds) ThrottleSlide()
    {
        const float Wanted = 30f;
        const float MinAngle = 12f;
        const float MaxAngle = 60f;
        Start();
        Hold(Key.W);
        Until(() => Speed >= 50f, 30f);
        Hold(Key.D);
        Hold(Key.Space);
        Until(() => -Slide > Wanted * 0.6f, 1.5f);
        Release(Key.Space);
        var (sum, time, last) = (0f, 0f, -Slide);
        var late = new Queue<(bool Gas, int Steer)>();
        while (time < 20f)
        {
            var slide = -Slide;
            var soon = slide + (slide - last) / FrameSeconds * 0.35f;
            last = slide;
            late.Enqueue(
                (
                    soon < Wanted + 12f,
                    soon switch
                    {
                        > Wanted + 4f => -1,
                        < Wanted - 4f => 1,
                        _ => 0,
                    }
                )
            );
            if (late.Count > 0.15f / FrameSeconds)
            {
                var (gas, steer) = late.Dequeue();
                Press(Key.W, gas);
                Press(Key.A, steer < 0);
                Press(Key.D, steer > 0);
            }
            Frame();
            time += FrameSeconds;
            if (time > 1f && slide is < MinAngle or > MaxAngle)
                break;
            sum += slide * FrameSeconds;
        }
        return (sum / time, time);
    }

    /// <summary>Returns the speed on the slope 4 s after releasing the handbrake, in km/h.</summary>
    JsonNode Climb()
    {
        Start("Test slope", Key.Space);
        car.Transform.Rotation = Quaternion.CreateFromAxisAngle(car.Transform.Up, MathF.PI) * car.Transform.Rotation;
        Drive(1f);
        Hold(Key.W);
        Drive(0.6f);
        Release(Key.Space);
        Drive(4f);
        return Rounded(car.Stats.localVelocity.Z * 3.6f);
    }

    /// <summary>Returns the braking distance in gravel from 140 km/h, in meters.</summary>
    JsonNode GravelBrakingDistance()
    {
        Start("Test gravel");
        car.Rigidbody!.Velocity = car.Transform.Forward * (140f / 3.6f);
        var from = car.Transform.Position;
        Hold(Key.S);
        Drive(0.1f);
        Until(() => Speed < 5f, 60f);
        return Rounded(Vector3.Distance(from, car.Transform.Position));
    }
}
