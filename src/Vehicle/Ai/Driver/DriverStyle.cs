namespace Rigwork.AI;

/// <summary>What makes one computer driver another than the next: each is drawn from the game's seed.</summary>
readonly record struct DriverStyle(float ReactionSeconds, float Braking, float Pace)
{
    const float SlowestReaction = 0.45f;
    /// <summary>Of what the car's brakes are planned with: the higher, the later.</summary>
    const float LeastBraking = 0.86f;
    const float LeastPace = 0.985f;

    public static DriverStyle Draw() => new(Game.Random.NextSingle() * SlowestReaction,
        Utility.LerpUnclamped(LeastBraking, 1f, Game.Random.NextSingle()), Utility.LerpUnclamped(LeastPace, 1f, Game.Random.NextSingle()));
}
