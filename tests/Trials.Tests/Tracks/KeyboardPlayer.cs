using System.Numerics;
using Rigwork.Core;

namespace TrialsTests;

/// <summary>
/// Drives like somebody with a keyboard: keys are down or up, decisions come five to ten times a second and late, and the
/// eyes rest on the road some way ahead.
/// </summary>
sealed class KeyboardPlayer(Game game, RoadLine line, LapClock clock, Func<Vehicle> car)
{
    const float DecisionSeconds = 0.12f, ReactionSeconds = 0.15f;
    /// <summary>m/s², what the player trusts the tyres with.</summary>
    public float Courage { get; init; } = 5f;
    const float BrakingTrust = 3.5f;

    readonly Queue<(float Due, float Steer, float Pedal)> decided = [];
    float time, nextDecision, lastSpeed, standing;

    public void Frame(float seconds)
    {
        time += seconds;
        if (time >= nextDecision) Decide();
        while (decided.TryPeek(out var one) && one.Due <= time)
        {
            decided.Dequeue();
            game.Input.Set(Key.A, one.Steer < 0f);
            game.Input.Set(Key.D, one.Steer > 0f);
            game.Input.Set(Key.W, one.Pedal > 0f);
            game.Input.Set(Key.S, one.Pedal < 0f);
        }
        // Stuck: who doesn't know the way out takes the reset.
        standing = car().Stats.currentSpeed < 3f ? standing + seconds : 0f;
        game.Input.Set(Key.R, standing > 3f);
        if (standing > 3.2f) standing = 0f;
    }

    void Decide()
    {
        nextDecision = time + DecisionSeconds;
        var vehicle = car();
        var speed = vehicle.Stats.currentSpeed / 3.6f;
        var target = line.AtDistance(Here + 6f + speed * 0.8f).Position;
        var way = Vector3.Transform(target - vehicle.Transform.Position, Quaternion.Inverse(vehicle.Transform.Rotation));
        var angle = MathF.Atan2(way.X, way.Z);
        // The turn that leads there, against the turn it makes now.
        var wanted = 2f * speed * MathF.Sin(angle) / MathF.Max(way.Length(), 1f);
        var missing = wanted - vehicle.Stats.localAngularVelocity.Y;
        var steer = MathF.Abs(missing) < 0.06f ? 0f : MathF.Sign(missing);

        var fastest = 70f;
        for (var ahead = 0f; ahead < 220f; ahead += 6f)
        {
            var bend = MathF.Abs(line.AtDistance(Here + ahead).Curvature);
            var through = MathF.Sqrt(Courage / MathF.Max(bend, 0.0005f));
            fastest = MathF.Min(fastest, MathF.Sqrt(through * through + 2f * BrakingTrust * MathF.Max(ahead - speed * 0.4f, 0f)));
        }
        // One feels how the speed changes, and acts for the moment when the foot has moved.
        var soon = speed + (speed - lastSpeed) / DecisionSeconds * 0.35f;
        lastSpeed = speed;
        var pedal = soon < fastest - 1f ? 1f : soon > fastest + 1f ? -1f : 0f;
        decided.Enqueue((time + ReactionSeconds, steer, pedal));
    }

    float Here => line.Samples[clock.Nearest].Distance;
}
