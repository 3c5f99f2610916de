/*
 * Lays out the yard from blocks and puts an armed player into it. The scene definition calls
 * Build, which creates the scenery and then the player, and adds measuring, a readout, settings
 * and the networked character on top. The Place methods share one YardBuilder and write positions
 * in world coordinates, with the ground at height 0. Several positions depend on each other, such
 * as tins on walls or the door in its opening, so sizes must be changed together.
 */
using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// A yard to walk, take cover, climb and shoot in. W, A, S, D and the mouse move the player; Shift sprints, Space jumps, climbs and rolls,
/// Ctrl crouches, Q takes cover, R reloads, G throws a grenade, V strikes, F kicks, B dances, and 1 to 4 choose a weapon. O shows a
/// character who does all of this.
/// </summary>
static class YardScene
{
    /// <summary>Half the side length of the yard, in meters.</summary>
    const float Half = 20f;

    static readonly Color Sandstone = new(0.86f, 0.76f, 0.62f);
    static readonly Color Brick = new(0.78f, 0.5f, 0.4f);
    static readonly Color Gray = new(0.72f, 0.71f, 0.69f);
    static readonly Color Wood = new(0.55f, 0.38f, 0.24f);
    static readonly Color Blue = new(0.2f, 0.38f, 0.56f);
    static readonly Color Orange = new(0.93f, 0.45f, 0.12f);

    public static readonly SceneDefinition Definition = new("yard", static () =>
    {
        var player = Build();
        player.SceneObject.AddComponent<FeetWatch>();
        // TotalBulletsLeft includes the loaded ones, so they are subtracted: 30 loaded of 90 in
        // total reads "30 / 60". The last number counts fallen dummies, and stands alone while no
        // gun is equipped.
        Readout.Add(() =>
            player.EquippedWeapon.Gun is { } gun
                ? $"{gun.LoadedBulletsLeft} / {gun.TotalBulletsLeft - gun.LoadedBulletsLeft}    {Dummy.Falls}"
                : $"{Dummy.Falls}"
        );
        GameManagers.PlaceSettings();
        new SceneObject(nameof(OnFootSignals)).AddComponent<OnFootSignals>();
        YardNetwork.Place();
    });

    public static CharacterMotor Build()
    {
        BuildYard();
        // The player starts 5 m from the southern edge and looks along +Z, towards the walls and
        // targets.
        return PlacePlayer(new(0f, 0f, -15f), 0f);
    }

    static void BuildYard()
    {
        TimeOfDay.Evening.Apply(new SceneObject("Sun").AddComponent<Light>());
        var yard = new SceneObject("Yard").Transform;
        var builder = new YardBuilder(yard);
        Enclose(builder);
        PlaceWalls(builder);
        PlaceHeights(builder);
        PlaceHut(builder, yard);
        PlaceTargets(builder, yard);
        ParkedCars.Models[3].Place(yard, new(13f, 0f, -9f), 28f);
    }

    static void Enclose(YardBuilder builder)
    {
        // The slab is 1 m thick and starts at -1, so its top lies at height 0, where everything
        // else stands.
        builder.Block("Concrete", new(0f, -1f, 0f), new(2f * Half, 1f, 2f * Half), color: Gray);
        for (var side = 0; side < 4; side++)
        {
            // The walls are 0.4 m thick, so the extra 0.2 puts their inner faces exactly on the
            // edge of the yard. Their extra length of 0.8 m closes the corners.
            var foot = Vector3.Transform(new(0f, 0f, Half + 0.2f), Rotations.FromEuler(0f, side * 90f, 0f));
            builder.Block("Bricks", foot, new(2f * Half + 0.8f, 3.2f, 0.4f), side * 90f, Brick);
        }
    }

    /// <summary>Places walls to take cover behind, 0.8 to 2 m high, with gaps and corners.</summary>
    static void PlaceWalls(YardBuilder builder)
    {
        (float X, float Z, float Width, float Height, float Depth, float Turn)[] walls =
        [
            (-4f, -9f, 2.4f, 0.8f, 0.4f, 0f),
            (0f, -7f, 2.4f, 1f, 0.4f, 0f),
            (4f, -9f, 2.4f, 1.19f, 0.4f, 0f),
            (-7.5f, -3f, 2.2f, 1.2f, 0.4f, 0f),
            (-3f, -1.5f, 2.6f, 1.5f, 0.4f, 0f),
            (2.2f, -1.5f, 2.6f, 2f, 0.4f, 0f),
            // A corner, and a row with gaps.
            (7.5f, 0f, 3f, 1.1f, 0.4f, 0f),
            (9.2f, 1.3f, 3f, 1.1f, 0.4f, 90f),
            (-2f, 6f, 1.6f, 1.05f, 0.4f, 0f),
            (0.4f, 6f, 1.6f, 1.05f, 0.4f, 0f),
            (2.8f, 6f, 1.6f, 1.05f, 0.4f, 0f),
        ];
        foreach (var wall in walls)
        {
            // The same threshold that cover uses picks the material, so low and tall walls can be
            // told apart by sight.
            var (slot, color) = wall.Height < Cover.TallThreshold ? ("Concrete", Sandstone) : ("Bricks", Brick);
            builder.Wall(slot, new(wall.X, 0f, wall.Z), new(wall.Width, wall.Height, wall.Depth), wall.Turn, color);
        }
        // Crates of 1.1 m are long enough to get cover on all four sides.
        foreach (var (x, z, turn) in ((float, float, float)[])[(-10f, -12f, 12f), (-11.2f, -11f, 40f), (9f, -14f, -18f)])
            builder.Wall("Paint", new(x, 0f, z), new(1.1f, 1.1f, 1.1f), turn, Wood);
    }

    /// <summary>Places a curb, and an upper floor with stairs on one side and a ramp on the other.</summary>
    static void PlaceHeights(YardBuilder builder)
    {
        const float floor = 2.6f;
        // Fifteen steps of this height reach 2.5995 m, level with the upper floor for practical
        // purposes. A change to the floor's height needs a new step height or count.
        const float step = 0.1733f;
        const float tread = 0.29f;
        builder.Block("Concrete", new(-16.5f, 0f, -6f), new(3f, 0.15f, 14f), color: Gray * 1.12f);
        // The slab's thickness is subtracted from its foot, so that people walk at exactly 2.6 m.
        // The pillars below end at its underside, 2.35 m.
        builder.Block("Concrete", new(12f, floor - 0.25f, 12f), new(8f, 0.25f, 7f), color: Gray);
        foreach (var (x, z) in ((float, float)[])[(8.4f, 8.9f), (15.6f, 8.9f), (8.4f, 15.1f), (15.6f, 15.1f)])
            builder.Wall("Concrete", new(x, 0f, z), new(0.5f, floor - 0.25f, 0.5f), color: Gray);
        // Each step is a solid block from the ground up. Counting back from x = 8, the floor's
        // edge, the center of step 15 lies at 7.855 and that of step 1 at 3.795, so the stairs
        // climb towards +X.
        for (var i = 1; i <= 15; i++)
            builder.Block("Concrete", new(8f - (15 - i + 0.5f) * tread, 0f, 10.2f), new(tread, i * step, 1.6f), color: Gray * 1.05f);
        // The ramp rises 2.6 m over a distance of 5.2 m. If it were steeper, people couldn't run up.
        builder.Block("Metal", new(12f, floor / 2f - 0.1f, 5.9f), new(1.8f, 0.12f, 5.85f), pitch: -26.6f, color: Blue);
        // These two parapets stand on the upper floor, near the edge where the ramp arrives. The
        // gap between them, from x = 11.7 to 13.6, lets people through.
        builder.Wall("Concrete", new(10.5f, floor, 8.7f), new(2.4f, 0.95f, 0.25f), color: Sandstone);
        builder.Wall("Concrete", new(14.6f, floor, 8.7f), new(2f, 0.95f, 0.25f), color: Sandstone);
    }

    static void PlaceHut(YardBuilder builder, Transform yard)
    {
        // Center of the hut; all its parts are placed relative to this point.
        var (x, z) = (-13f, 12f);
        builder.Block("Bricks", new(x, 0f, z + 2.4f), new(5f, 2.6f, 0.2f), color: Brick);
        builder.Block("Bricks", new(x - 2.4f, 0f, z), new(0.2f, 2.6f, 4.6f), color: Brick);
        // A window to shoot out of.
        builder.Wall("Bricks", new(x + 2.4f, 0f, z), new(0.2f, 1f, 4.6f), color: Brick);
        // The lintel and the two side pieces leave an opening 2.2 m wide, from 1 to 2 m high. The
        // low wall beneath is made with Wall, so it offers cover; the others are plain blocks.
        builder.Block("Bricks", new(x + 2.4f, 2f, z), new(0.2f, 0.6f, 4.6f), color: Brick);
        builder.Block("Bricks", new(x + 2.4f, 1f, z - 1.7f), new(0.2f, 1f, 1.2f), color: Brick);
        builder.Block("Bricks", new(x + 2.4f, 1f, z + 1.7f), new(0.2f, 1f, 1.2f), color: Brick);
        // The two front pieces leave 1.4 m for the door, and the block above them starts at 2.15
        // m. The leaf is slightly smaller, 1.34 m wide and ending at 2.12 m, so it has some play
        // on all sides.
        builder.Block("Bricks", new(x - 1.6f, 0f, z - 2.4f), new(1.8f, 2.6f, 0.2f), color: Brick);
        builder.Block("Bricks", new(x + 1.6f, 0f, z - 2.4f), new(1.8f, 2.6f, 0.2f), color: Brick);
        builder.Block("Bricks", new(x, 2.15f, z - 2.4f), new(1.4f, 0.45f, 0.2f), color: Brick);
        builder.Block("Metal", new(x, 2.6f, z), new(5.6f, 0.15f, 5.6f), color: Gray * 0.8f);
        // SwingDoor turns the object that it sits on. With the leaf as a child of a hinge at its
        // edge, the door swings about that edge instead of its own center.
        var hinge = new SceneObject("Door", yard);
        hinge.Transform.Position = new(x - 0.68f, 0f, z - 2.4f);
        var leaf = builder.Block("Paint", new(x, 0.02f, z - 2.4f), new(1.34f, 2.1f, 0.06f), color: Blue, moves: true);
        leaf.Transform.SetParent(hinge.Transform);
        hinge.AddComponent<SwingDoor>();
    }

    static void PlaceTargets(YardBuilder builder, Transform yard)
    {
        foreach (
            var (x, z, turn) in ((float, float, float)[])
                [(-6f, 12f, 0f), (-2f, 15f, 8f), (2.5f, 13f, -6f), (5.5f, 17f, 0f), (-8f, 17f, 14f), (-13f, 12.5f, 90f)]
        )
            AddDummy(builder, yard, new(x, 0f, z), turn);
        // RailTarget sets the position each frame, so this starting point doesn't last. It moves
        // the dummy while Dummy only turns it, so the two don't interfere. With the default of 4 s
        // per way, a full trip takes 8 s.
        var moving = AddDummy(builder, yard, new(0f, 0f, 18f), 0f);
        moving.AddComponent<RailTarget>(t => (t.From, t.To) = (new(-6f, 0f, 18.6f), new(6f, 0f, 18.6f)));
        builder.Wall("Paint", new(-6.5f, 0f, 5f), new(2.4f, 0.95f, 0.7f), color: Wood);
        // The tins start 1 cm above the 0.95 m wall placed just before. Of the seven, numbers 1
        // and 4, counted from 0, are bottles.
        for (var i = 0; i < 7; i++)
            AddTin(builder, new(-7.5f + i * 0.33f, 0.96f, 5f), isBottle: i % 3 == 1);
        // This row stands on the 1.1 m wall at x = 7.5, z = 0 from PlaceWalls, and has to follow
        // if that wall is moved or resized.
        for (var i = 0; i < 4; i++)
            AddTin(builder, new(7f + i * 0.35f, 1.11f, 0f), isBottle: i % 2 == 1);
    }

    static SceneObject AddDummy(YardBuilder builder, Transform yard, Vector3 foot, float turn)
    {
        // The parent's origin is at the foot, so a falling dummy tips over from the ground.
        var dummy = new SceneObject("Dummy", yard);
        dummy.Transform.Position = foot;
        (float Low, Vector3 Size, Color Color)[] boards =
        [
            (0.05f, new(0.32f, 0.85f, 0.05f), Wood),
            (0.9f, new(0.52f, 0.6f, 0.05f), Orange),
            (1.53f, new(0.24f, 0.27f, 0.05f), Orange),
        ];
        foreach (var (low, size, color) in boards)
        {
            // The boards have the colliders, so each needs PassesHitsOn to hand its hits to the
            // Dummy component on the parent.
            var board = builder.Block("Paint", foot + new Vector3(0f, low, 0f), size, color: color, moves: true);
            board.Transform.SetParent(dummy.Transform);
            board.AddComponent<PassesHitsOn>();
        }
        // The boards were placed unturned; turning the parent after they are attached turns them
        // all together about the foot.
        dummy.Transform.Rotation = Rotations.FromEuler(0f, turn, 0f);
        dummy.AddComponent<Dummy>();
        return dummy;
    }

    static void AddTin(YardBuilder builder, Vector3 foot, bool isBottle)
    {
        var size = isBottle ? new Vector3(0.07f, 0.24f, 0.07f) : new(0.08f, 0.12f, 0.08f);
        var tin = builder.Block(
            isBottle ? "Polished dark" : "Metal",
            foot,
            size,
            color: isBottle ? new(0.16f, 0.34f, 0.2f) : Orange,
            moves: true
        );
        // The rigid body lets a tin be knocked off, which is why its block is made with moves set.
        tin.AddComponent<RigidBody>(b => b.Mass = 0.3f);
    }

    static CharacterMotor PlacePlayer(Vector3 feet, float heading)
    {
        var camera = WalkersView.Place();
        var motor = Walkers.Place(DriverLook.Stranger(0), feet, heading, side: 0, motor =>
        {
            WalkersView.Tune(motor);
            motor.PlayerStartDelay = 0f;
        });
        // The weapons are made for the player's body, so the walker has to exist first. The motor
        // and the inventory are given the same set, and the first weapon is the one in hand, so
        // the set can't be empty.
        var weapons = Armory.All(motor.GetComponentInChildren<Body>(includeInactive: true)!);
        motor.Weapons = weapons;
        motor.Weapon = weapons[0];
        motor.SceneObject.AddComponent<CharacterInventory>(i => i.Weapons = weapons);
        WalkersView.Drive(motor.SceneObject, camera);
        motor.SceneObject.AddComponent<MotionKeys>();
        // The target is set before the jump, so that the camera already has the player to go by.
        camera.Target = motor;
        camera.Jump();
        return motor;
    }
}
