using System.Numerics;

namespace ZarnStudios;

/// <summary>One look before a mission begins: a camera's way and what it keeps in sight, in metres from a building or from the player.</summary>
/// <param name="Site">None moves with the player.</param>
sealed record StoryShot(CitySite? Site, float Seconds, Vector3[] Way, Vector3 Seen, float FieldOfView = 46f)
{
    /// <summary>Round him to where his own camera stands.</summary>
    static readonly StoryShot behindWalker = new(null, 2.4f, [new(-1.7f, 1.1f, 2.1f), new(-2.1f, 1.6f, -0.4f), new(0.3f, 1.8f, -2.9f)],
        new(0f, 1.45f, 0.6f), 54f);

    static readonly StoryShot[][] all =
    [
        [new(CitySite.PoliceOffice, 2.8f, [new(-15f, 2.4f, -29f), new(-9.5f, 1.9f, -23.5f)], new(0f, 2f, -13.5f)), behindWalker],
        [new(CitySite.Bank, 2.8f, [new(-13f, 0.9f, -33f), new(-9f, 2.4f, -30f)], new(1f, 5.2f, -16f), 54f), behindWalker],
        [
            new(null, 2.8f, [new(-3.5f, 7.5f, -17f), new(-1.5f, 3.4f, -10f)], new(0f, 0f, 30f), 54f),
            new(null, 2.2f, [new(3.2f, 0.55f, 5.6f), new(1.9f, 0.5f, 4.4f)], new(0f, 0.7f, 0.5f), 42f),
        ],
    ];

    /// <param name="mission">1 is the first.</param>
    public static IReadOnlyList<StoryShot> Of(int mission) => all.ElementAtOrDefault(mission - 1) ?? [];
}
