using System.Numerics;

namespace ZarnTrials;

/// <summary>A hall with ten low walls that fighters take cover behind, and another one at the south end for the player.</summary>
static class FightHall
{
    public const float Width = 26f;
    public const float Length = 36f;

    /// <summary>Where the player kneels behind cover.</summary>
    public static readonly Vector3 PlayersPlace = new(0f, 0f, -8.55f);

    /// <summary>Center of each cover's base, and its yaw in degrees.</summary>
    static readonly (float X, float Z, float Turn)[] covers =
    [
        (-6.5f, -1.5f, 0f),
        (0.5f, -0.6f, 0f),
        (7f, -1.8f, 0f),
        (-3f, 2f, 12f),
        (4f, 2.4f, -8f),
        (-8.5f, 3.4f, 20f),
        (8.8f, 3.2f, -18f),
        (0f, 5f, 0f),
        (-5f, 7f, 0f),
        (5.5f, 7.4f, 0f),
    ];

    static readonly Color Wall = new(0.62f, 0.64f, 0.66f);
    static readonly Color Floor = new(0.58f, 0.56f, 0.52f);
    static readonly Color Counter = new(0.55f, 0.4f, 0.28f);

    /// <summary>Returns a random place in the arc in front of the player's cover, 7 to 13 m away.</summary>
    public static Vector3 FighterPlace(int number, int count, Random random)
    {
        var angle = (number - (count - 1) / 2f) * 26f + (random.NextSingle() - 0.5f) * 14f;
        return PlayersPlace + Util.HorizontalVector(angle) * (7f + random.NextSingle() * 6f);
    }

    public static NavigationSurface Build()
    {
        TimeOfDay.Evening.Apply(new SceneObject("Sun").AddComponent<Light>());
        var hall = new SceneObject("Hall").Transform;
        var builder = new YardBuilder(hall);
        builder.Block("Concrete", new(0f, -1f, 0f), new(Width, 1f, Length), color: Floor);
        foreach (
            var (x, z, width, depth) in ((float, float, float, float)[])
                [
                    (0f, Length / 2f, Width, 0.4f),
                    (0f, -Length / 2f, Width, 0.4f),
                    (Width / 2f, 0f, 0.4f, Length),
                    (-Width / 2f, 0f, 0.4f, Length),
                ]
        )
            builder.Block("Concrete", new(x, 0f, z), new(width, 3.2f, depth), color: Wall);
        foreach (var (x, z, turn) in covers)
            builder.Wall("Paint", new(x, 0f, z), new(2.4f, 1.05f, 0.5f), turn, Counter);
        builder.Wall("Paint", PlayersPlace + new Vector3(0f, 0f, 0.54f), new(2.4f, 1.05f, 0.5f), color: Counter);
        return new SceneObject("Walkable").AddComponent<NavigationSurface>(s => s.Size = new(Width, 8f, Length));
    }
}
