using System.Numerics;

namespace ZarnCharacter.Tests.Fighting;

/// <summary>Characters that act together or depend on each other: following, calling for help, regrouping, fleeing.</summary>
public class CooperationTests
{
    static SceneObject AddFollower(Vector3 position, AIFormation leader)
    {
        var friend = TestGround.Add("Friend", position).SceneObject;
        friend.AddComponent<AIMovement>();
        friend.AddComponent<AIAim>();
        friend.AddComponent<AIFormation>(f => f.Leader = leader);
        return friend;
    }

    [Fact]
    public void A_follower_passes_doors_and_leaves_the_line_of_fire()
    {
        using var arena = new Arena();
        // A wall with one doorway. The leader's destination is right behind the wall.
        TestGround.Box(new(-8f, 1.5f, 0f), new(24f, 3f, 0.3f));
        TestGround.Box(new(13.4f, 1.5f, 0f), new(16f, 3f, 0.3f));
        var ground = new SceneObject("Surface").AddComponent<NavigationSurface>(static s => s.Size = new(60f, 10f, 60f));
        Assert.True(arena.Until(() => ground.IsReady, 20f));
        var leader = arena.Enemy.SceneObject.AddComponent<AIFormation>();
        TestGround.Arm(arena.Enemy);
        var friend = AddFollower(new(0f, 0f, -4f), leader);

        arena.Seconds(0.5f);
        arena.EnemyActor.InputMoveTo(new(1f, 0f, 2f), 1f);
        Assert.True(arena.Until(() => !arena.EnemyActor.IsWalking, 15f));
        arena.Seconds(6f);
        Assert.Same(friend.GetComponent<AIFormation>(), Assert.Single(leader.Followers));
        Assert.True(friend.Transform.Position.Z > 0.5f, $"He stands at {friend.Transform.Position}.");
        Assert.InRange(Vector3.Distance(friend.Transform.Position, arena.Enemy.Transform.Position), 0.6f, 8f);

        friend.Transform.Position = arena.Enemy.Transform.Position + new Vector3(0.1f, 0f, 3f);
        var ahead = friend.Transform.Position + new Vector3(0f, 1.4f, 10f);
        for (var i = 0; i < 120; i++)
        {
            arena.EnemyActor.InputAim(ahead);
            arena.Frames(1);
        }
        Assert.InRange(MathF.Abs(friend.Transform.Position.X - arena.Enemy.Transform.Position.X), 0.7f, 4f);
    }

    [Fact]
    public void A_follower_keeps_up_without_a_path()
    {
        using var arena = new Arena();
        var ground = new SceneObject("Surface").AddComponent<NavigationSurface>(static s => s.Size = new(16f, 10f, 16f));
        Assert.True(arena.Until(() => ground.IsReady, 20f));
        var friend = AddFollower(new(0f, 0f, -4f), arena.Enemy.SceneObject.AddComponent<AIFormation>());
        arena.Enemy.Transform.Position = new(0f, 0f, 30f);
        arena.Seconds(12f);
        Assert.InRange(Vector3.Distance(friend.Transform.Position, arena.Enemy.Transform.Position), 1f, 8f);
    }

    sealed class Station : Component
    {
        public readonly List<SceneObject> Callers = [];

        public void OnCalledForHelp(SceneObject caller) => Callers.Add(caller);
    }

    static WeaponDescription Item<T>(SceneObject owner)
        where T : Component, new()
    {
        var item = new SceneObject(typeof(T).Name, owner.Transform);
        item.AddComponent<T>();
        return new() { RightItem = item };
    }

    [Fact]
    public void A_lone_fighter_calls_for_help_once_and_keeps_fighting()
    {
        using var arena = new Arena();
        arena.Enemy.Transform.Position = new(0f, 0f, 14f);
        var station = new SceneObject("Station").AddComponent<Station>();
        var fighter = arena.Add(Vector3.Zero, parts: figure =>
        {
            var bag = figure.GetComponent<CharacterInventory>()!;
            bag.Weapons = [.. bag.Weapons, Item<Radio>(figure)];
            figure.AddComponent<AIRadio>();
            figure.AddComponent<AIBackupCall>(c =>
            {
                c.Call = new(station.SceneObject, nameof(Station.OnCalledForHelp), PassCaller: true);
                c.FriendCount = 1;
                c.FirstCheckDelay = 1f;
                c.OnlyCallInCover = false;
            });
        });
        Assert.True(arena.Until(() => station.Callers.Count > 0, 10f));
        Assert.Same(fighter.SceneObject, station.Callers[0]);
        var health = arena.EnemyActor.Health;
        arena.Seconds(6f);
        Assert.Single(station.Callers);
        Assert.NotEqual(FighterState.call, fighter.State);
        Assert.True(arena.EnemyActor.Health < health);
    }

    [Fact]
    public void A_civilian_calls_the_police_and_flees()
    {
        using var arena = new Arena();
        var station = new SceneObject("Station").AddComponent<Station>();
        var figure = TestGround.Add("Civilian", new(0f, 0f, 6f), side: 2).SceneObject;
        figure.AddComponent<CharacterInventory>(i => i.Weapons = [Item<Phone>(figure)]);
        figure.AddComponent<AIMovement>();
        figure.AddComponent<AIAim>();
        figure.AddComponent<AIFollow>(static f => f.UseCovers = false);
        figure.AddComponent<AIFlee>();
        figure.AddComponent<AIPhone>();
        figure.AddComponent<AICopCall>(c => (c.CallChance, c.Call) = (1f, new(station.SceneObject, nameof(Station.OnCalledForHelp), true)));
        var civilian = figure.AddComponent<CivilianBrain>();
        figure.AddComponent<AIListener>();
        arena.Seconds(0.5f);
        Alerts.Broadcast(Vector3.Zero, 20f, AlertType.Explosion, arena.EnemyActor, isDirect: true);
        arena.Seconds(3.5f);
        Assert.Equal(CivilianState.follow, civilian.State);
        Assert.InRange(figure.Transform.Position.Length(), 7f, 17f);
        Assert.True(arena.Until(() => civilian.State == CivilianState.flee, 6f));
        Assert.Single(station.Callers);
        arena.Seconds(6f);
        Assert.InRange(figure.Transform.Position.Length(), 22f, 75f);
    }

    [Theory]
    [InlineData(0.2f, true)]
    [InlineData(0.8f, false)]
    public void A_badly_hurt_fighter_flees(float healthLeft, bool runs)
    {
        using var arena = new Arena();
        arena.Enemy.Transform.Position = new(0f, 0f, 10f);
        var fighter = arena.Add(Vector3.Zero, parts: static figure =>
        {
            figure.AddComponent<AIFear>(static f => f.ImmediateScareChance = 0f);
            figure.AddComponent<AIFlee>();
        });
        arena.Seconds(1f);
        var health = CharacterHealth.Get(fighter.SceneObject)!;
        health.Health = health.MaxHealth * healthLeft;
        arena.Seconds(5f);
        Assert.Equal(runs, fighter.State == FighterState.flee);
        Assert.Equal(runs, Vector3.Distance(fighter.Transform.Position, arena.Enemy.Transform.Position) > 18f);
    }

    [Fact]
    public void A_fighter_with_a_blade_attacks_at_close_range()
    {
        using var arena = new Arena();
        arena.Enemy.Transform.Position = new(0f, 0f, 12f);
        arena.Add(Vector3.Zero, parts: static figure =>
        {
            var blade = new SceneObject("Blade", figure.Transform);
            blade.Transform.LocalPosition = new(0f, 1.2f, 0.3f);
            blade.AddComponent<Melee>(static m => (m.Type, m.Damage, m.Length) = (WeaponType.Machete, 30f, 0.9f));
            var motor = figure.GetComponent<CharacterMotor>()!;
            motor.Weapon = new() { RightItem = blade };
            motor.IsEquipped = true;
            figure.GetComponent<CharacterInventory>()!.Weapons = [motor.Weapon];
            figure.AddComponent<AIAssault>();
            figure.AddComponent<AIMelee>(static m => m.Distance = 1.2f);
        });
        Assert.True(arena.Until(() => arena.EnemyActor.Health <= 70f, 12f));
    }

    [Theory]
    [InlineData(4f, true)]
    [InlineData(9f, false)]
    public void A_blow_is_heard_only_nearby(float distance, bool hears)
    {
        using var arena = new Arena();
        var fist = new SceneObject("Fist", arena.Enemy.Transform);
        fist.Transform.LocalPosition = new(0.2f, 1.2f, 0.5f);
        fist.AddComponent<MeleeAlerts>(static a => a.Hit = 5f);
        arena.Enemy.Fists = fist.AddComponent<Melee>();
        TestGround.Add("Struck", new(0.2f, 0f, 0.9f), side: 1);
        var fighter = arena.Add(new(0f, 0f, -distance), heading: 180f);
        arena.Seconds(0.5f);
        Assert.False(fighter.Threat);
        arena.Enemy.InputMelee();
        arena.Seconds(1f);
        Assert.Equal(hears, fighter.Threat == arena.EnemyActor);
    }

    [Fact]
    public void A_fighter_without_cover_or_room_to_move_still_fires()
    {
        using var arena = new Arena();
        foreach (var side in (float[])[-1.1f, 1.1f])
            TestGround.Box(new(side, 1.5f, 5f), new(0.3f, 3f, 24f));
        var ground = new SceneObject("Surface").AddComponent<NavigationSurface>(static s => s.Size = new(40f, 10f, 40f));
        Assert.True(arena.Until(() => ground.IsReady, 20f));
        arena.Enemy.Transform.Position = new(0f, 0f, 12f);
        arena.Add(Vector3.Zero);
        arena.Seconds(12f);
        Assert.InRange(arena.EnemyActor.Health, 0f, 92f);
    }

    [Fact]
    public void Fighters_target_the_nearest_visible_enemy()
    {
        using var arena = new Arena();
        arena.Enemy.Transform.Position = new(0f, 0f, 18f);
        TestGround.Box(new(0f, 1.5f, -3f), new(12f, 3f, 0.3f));
        var fighter = arena.Add(Vector3.Zero, parts: static figure => figure.AddComponent<AIThreatControl>());
        Assert.True(arena.Until(() => fighter.Threat == arena.EnemyActor, 2f));
        var nearer = TestGround.Add("Another", new(3f, 0f, 9f)).GetComponent<Actor>()!;
        Assert.True(arena.Until(() => fighter.Threat == nearer, 3f));
        // Somebody reports an enemy behind the wall.
        var hidden = TestGround.Add("Hidden", new(0f, 0f, -10f)).GetComponent<Actor>()!;
        fighter.ToAttack(hidden);
        arena.Seconds(0.3f);
        Assert.False(fighter.CanSeeTheThreat && fighter.Threat == hidden);
    }

    [Fact]
    public void Called_friends_come_and_keep_apart()
    {
        using var arena = new Arena();
        arena.Enemy.Transform.Position = new(0f, 0f, -45f);
        var caller = arena.Add(Vector3.Zero, parts: static figure => figure.AddComponent<AIRegrouperButton>());
        FighterBrain[] friends = [arena.Add(new(15f, 0f, 0f)), arena.Add(new(-15f, 0f, 3f))];
        arena.Seconds(0.2f);
        caller.GetComponent<AIRegrouperButton>()!.Regroup();
        arena.Seconds(7f);
        foreach (var friend in friends)
            Assert.InRange(Vector3.Distance(friend.Transform.Position, caller.Transform.Position), 0.8f, 9f);
        Assert.True(Vector3.Distance(friends[0].Transform.Position, friends[1].Transform.Position) > 1f);
    }
}
