namespace Rigwork.AI;

/// <summary>What makes one computer driver another than the next.</summary>
/// <param name="Braking">Share of the brakes that he plans with: the higher, the later.</param>
/// <param name="Pace">Share of the speed that his car can hold.</param>
/// <param name="Nerve">Seconds, on average, that he bears somebody right behind him before he makes a mistake.</param>
readonly record struct DriverStyle(float ReactionSeconds, float Braking, float Pace, float Nerve)
{
    public const int Characters = 3;

    /// <summary>One starts well, one brakes late, one is steady; no two are quite the same.</summary>
    public static DriverStyle Draw(int character) =>
        character switch
        {
            0 => new(Between(0.02f, 0.1f), Between(0.86f, 0.9f), Between(0.985f, 0.995f), Between(60f, 100f)),
            1 => new(Between(0.2f, 0.4f), Between(0.97f, 1f), Between(0.99f, 1f), Between(45f, 80f)),
            _ => new(Between(0.25f, 0.45f), Between(0.9f, 0.94f), Between(0.985f, 0.995f), Between(150f, 250f)),
        };

    static float Between(float least, float most) => Utility.LerpUnclamped(least, most, Game.Random.NextSingle());
}
