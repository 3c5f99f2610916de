using System.Numerics;
using ZarnCharacter.Graph;

namespace ZarnTrials;

/// <summary>
/// A sentry driven by the graph "Graphs/sentry", and an intruder. Key 1 sends the intruder into the open, 2 behind the house, 3 behind the
/// high wall, and 4 removes the intruder. The lower left shows what the sentry does and knows.
/// </summary>
static class GraphScene
{
    static readonly Color Sandstone = new(0.86f, 0.76f, 0.62f);
    static readonly Color Brick = new(0.78f, 0.5f, 0.4f);
    static readonly Color Gray = new(0.72f, 0.71f, 0.69f);

    public static readonly SceneDefinition Definition = new("graph", Build);

    static void Build()
    {
        TimeOfDay.Evening.Apply(new SceneObject("Sun").AddComponent<Light>());
        var yard = new SceneObject("Yard").Transform;
        var builder = new YardBuilder(yard);
        builder.Block("Concrete", new(0f, -1f, 8f), new(44f, 1f, 44f), color: Gray);
        foreach (var (x, z) in ((float, float)[])[(-5f, 3.5f), (1f, 4.5f), (7f, 3f)])
            builder.Wall("Concrete", new(x, 0f, z), new(2.4f, 1.05f, 0.4f), color: Sandstone);
        builder.Block("Bricks", new(-10f, 0f, 16f), new(7f, 3f, 5f), color: Brick);
        builder.Wall("Bricks", new(10f, 0f, 15f), new(3.4f, 2.2f, 0.4f), color: Brick);
        new SceneObject("Walkable") { Transform = { Position = new(0f, 0f, 8f) } }.AddComponent<NavigationSurface>(s =>
            s.Size = new(44f, 10f, 44f)
        );

        var intruder = Walkers.Place(DriverLook.Stranger(0), new(-10f, 0f, 21f), 180f, side: 0);
        intruder.GetComponent<CharacterHealth>()!.MaxHealth = intruder.GetComponent<CharacterHealth>()!.Health = 1e6f;
        intruder.SceneObject.AddComponent<Intruder>();
        var mind = PlaceSentry();

        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(c => c.FieldOfView = 38f);
        camera.AddComponent<AudioListener>();
        camera.Transform.Position = new(0f, 15f, -20f);
        camera.Transform.LookAt(new(0f, 0f, 5f));
        var readout = new GraphReadout(mind);
        Readout.Add(readout.Read);
        var figures = Game.Current.NamedValues;
        figures.Offer("node", mind, () => mind.State.GetCurrentNode(0));
        figures.Offer("seen", mind, () => mind.State.IsTargetVisible ? 1 : 0);
        figures.Offer("hidden", mind, () => mind.State.TargetInvisibleTime);
    }

    static AIController PlaceSentry()
    {
        var sentry = Walkers.Place(DriverLook.Stranger(3), new(-9f, 0f, -5f), 90f, side: 1);
        var pistol = Armory.Pistol(sentry.GetComponentInChildren<Body>(includeInactive: true)!);
        sentry.Weapons = [pistol];
        sentry.Weapon = pistol;
        sentry.IsEquipped = false;
        sentry.SceneObject.AddComponent<CharacterInventory>(i => i.Weapons = [pistol]);
        sentry.SceneObject.AddComponent<Waypoints>(w =>
            w.Points = [
                new(new(9f, 0f, -5f), Pause: 1.5f),
                new(new(9f, 0f, 0.5f)),
                new(new(0f, 0f, 1f), Pause: 2f),
                new(new(-9f, 0f, 0.5f)),
                new(new(-9f, 0f, -5f), Pause: 1.5f),
            ]
        );
        return sentry.SceneObject.AddComponent<AIController>(mind => mind.Brain = Game.Current.Assets.Load<Brain>("Graphs/sentry"));
    }
}
