using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// Police officers on patrol in a walled yard, and the player outside it with a pistol.
/// W, A, S, D and the mouse move the player; Q takes cover, R reloads, Ctrl crouches, G throws a grenade.
/// F1 to F3 choose the level, F4 looks from above, F5 lets the computer play, F8 switches between evening and night.
/// F6 puts the player in the middle of the yard, F7 into a hiding place that nobody can see.
/// F9 to F12 leave a single officer: 5 and 18 m away with his back turned, 24 and 26 m away facing the player.
/// H hides the readout of what the officers know.
/// </summary>
static class FightScene
{
    const float Width = 34f;
    const float Length = 52f;

    static readonly Color Wall = new(0.60f, 0.56f, 0.50f);
    static readonly Color Floor = new(0.55f, 0.55f, 0.54f);
    static readonly Color Low = new(0.72f, 0.68f, 0.60f);
    static readonly Color Crate = new(0.5f, 0.36f, 0.22f);
    static readonly Color Steel = new(0.32f, 0.42f, 0.5f);

    public static readonly SceneDefinition Definition = new("fight", Build);

    /// <summary>Patrol route of each officer, with pauses to look around.</summary>
    static readonly Waypoint[][] rounds =
    [
        [new(new(-11f, 0f, -6f), Pause: 4f), new(new(-11f, 0f, 8f), Pause: 3f), new(new(-3f, 0f, 8f)), new(new(-3f, 0f, -6f), Pause: 2f)],
        [new(new(3f, 0f, 2f), Pause: 5f), new(new(12f, 0f, 2f), Pause: 3f), new(new(12f, 0f, 10f))],
        [new(new(-2f, 0f, 20f), Pause: 3f), new(new(9f, 0f, 20f), Pause: 4f)],
        [new(new(-12f, 0f, 21f), Pause: 4f), new(new(-12f, 0f, 14f), Pause: 2f)],
        [new(new(6f, 0f, 13f), Pause: 6f), new(new(-5f, 0f, 13f), Pause: 2f)],
        [new(new(13f, 0f, -7f), Pause: 5f), new(new(5f, 0f, -7f), Pause: 3f)],
    ];

    static void Build()
    {
        var sun = new SceneObject("Sun").AddComponent<Light>();
        TimeOfDay.Evening.Apply(sun);
        var yard = new SceneObject("Yard").Transform;
        var builder = new YardBuilder(yard);
        Enclose(builder);
        PlaceCovers(builder);
        new SceneObject("Walkable").AddComponent<NavigationSurface>(s => s.Size = new(Width, 8f, Length));

        var view = WalkersView.Place();
        var player = Walkers.Place(DriverLook.Stranger(0), new(0f, 0f, -22f), 0f, side: 0, static motor =>
        {
            WalkersView.Tune(motor);
            motor.PlayerStartDelay = 0f;
        });
        var weapons = Armory.All(player.GetComponentInChildren<Body>(includeInactive: true)!);
        player.Weapons = weapons;
        player.Weapon = weapons[0];
        player.SceneObject.AddComponent<CharacterInventory>(i => i.Weapons = weapons);
        WalkersView.Drive(player.SceneObject, view);
        view.Target = player;
        view.Jump();
        var canvas = Kit.Canvas("On foot", takesFocus: false);
        HurtMarks.Add(canvas);
        WalkerStatus.Add(canvas);
        EnemyDisplayManager.Add(canvas);

        var squad = new SceneObject("Squad").AddComponent<Squad>(s => s.Rounds = rounds);
        new SceneObject("Keys").AddComponent<FightKeys>(k => (k.Player, k.Squad, k.Sun) = (player, squad, sun));
        Readout.Add(squad.Read);
    }

    static void Enclose(YardBuilder builder)
    {
        builder.Block("Concrete", new(0f, -1f, 0f), new(Width, 1f, Length), color: Floor);
        foreach (var side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            builder.Block("Bricks", new(side * (Width / 2f + 0.2f), 0f, 0f), new(0.4f, 3.4f, Length + 0.8f), color: Wall);
            builder.Block("Bricks", new(0f, 0f, side * (Length / 2f + 0.2f)), new(Width, 3.4f, 0.4f), color: Wall);
        }
        // The wall in front of the yard has a gate, and a gap at its left end.
        builder.Block("Bricks", new(-9.4f, 0f, -13f), new(10.8f, 3f, 0.4f), color: Wall);
        builder.Block("Bricks", new(10f, 0f, -13f), new(14f, 3f, 0.4f), color: Wall);
        // A cell without a door, where the player can hide.
        builder.Block("Bricks", new(15f, 0f, -20.8f), new(4f, 3.4f, 0.4f), color: Wall);
        builder.Block("Bricks", new(12.8f, 0f, -23.3f), new(0.4f, 3.4f, 5.4f), color: Wall);
        // A shed in the corner.
        builder.Block("Bricks", new(12.5f, 0f, 17f), new(9f, 2.8f, 0.3f), color: Wall);
        builder.Block("Bricks", new(8f, 0f, 22.4f), new(0.3f, 2.8f, 7f), color: Wall);
    }

    static void PlaceCovers(YardBuilder builder)
    {
        foreach (
            var (x, z, turn) in ((float, float, float)[])
                [
                    (-7f, -3f, 0f),
                    (0f, -4f, 0f),
                    (8f, -3.5f, 0f),
                    (-7f, 3.5f, 8f),
                    (1.5f, 5f, 0f),
                    (8f, 6f, -10f),
                    (-9f, 11f, 0f),
                    (1f, 10f, 0f),
                    (-5f, 17f, 0f),
                    (4f, 17f, 0f),
                    (-5f, -17f, 0f),
                    (4f, -18f, 0f),
                ]
        )
            builder.Wall("Concrete", new(x, 0f, z), new(2.4f, 1.05f, 0.45f), turn, Low);
        foreach (var (x, z, turn) in ((float, float, float)[])[(-14f, 2f, 10f), (14.5f, -2f, -14f), (-14f, 18f, 0f), (0f, 22.5f, 20f)])
            builder.Wall("Paint", new(x, 0f, z), new(1.2f, 1.15f, 1.2f), turn, Crate);
        foreach (var (x, z, turn) in ((float, float, float)[])[(4.8f, 0f, 90f), (-3f, 14f, 0f)])
            builder.Wall("Metal", new(x, 0f, z), new(3.6f, 2.5f, 1.6f), turn, Steel);
    }
}
