using System.Numerics;

namespace ZarnCharacter.Tests.Fighting;

public class FighterTests
{
    [Theory]
    [InlineData(24f, FighterState.fightInCover)]
    [InlineData(26f, FighterState.idle)]
    public void He_fights_whom_he_sees_from_a_cover_and_no_one_farther_away(float distance, FighterState expected)
    {
        using var arena = new Arena();
        arena.Enemy.Transform.Position = new(0f, 0f, distance);
        TestGround.Wall(new(1f, 0f, 2f), new(2.4f, 1.05f, 0.4f));
        var fighter = arena.Add(Vector3.Zero);
        var gun = fighter.GetComponent<CharacterMotor>()!.Weapon.Gun!;
        var (changes, last) = (0, fighter.State);
        for (var i = 0; i < 600; i++)
        {
            arena.Frames(1);
            // He takes the time that anybody needs to see, draw and aim.
            if (i < 48) Assert.Equal(10, gun.LoadedBulletsLeft);
            if (fighter.State != last) (changes, last) = (changes + 1, fighter.State);
        }
        Assert.Equal(expected, fighter.State);
        Assert.Equal(expected != FighterState.idle, CharacterHealth.Get(arena.Enemy.SceneObject)!.Health < 100f);
        Assert.InRange(changes, 0, 6);
    }

    [Fact]
    public void The_last_wish_of_a_frame_counts_and_a_process_is_ended_only_by_those_who_may()
    {
        using var arena = new Arena();
        arena.Enemy.Transform.Position = new(0f, 0f, -45f);
        var fighter = arena.Add(Vector3.Zero);
        arena.Frames(5);
        fighter.SetIdleAlertedState();
        fighter.ToBecomeScared();
        arena.Frames(1);
        Assert.Equal(FighterState.flee, fighter.State);
        fighter.ToEnterProcess(isCombat: false);
        arena.Frames(1);
        fighter.ToFindCover();
        fighter.ToAttack(arena.EnemyActor);
        arena.Frames(2);
        Assert.Equal(FighterState.process, fighter.State);
        fighter.ToHoldPosition(new(1f, 0f, 1f));
        arena.Frames(1);
        Assert.Equal(FighterState.maintainPosition, fighter.State);
    }

    [Theory]
    [InlineData(20f, 0f)]
    [InlineData(40f, 10f)]
    public void A_shot_behind_him_is_located_exactly_when_it_is_near_and_guessed_from_afar(float distance, float mostOff)
    {
        using var arena = new Arena();
        arena.Enemy.Transform.Position = new(0f, 0f, -distance);
        var fighter = arena.Add(Vector3.Zero);
        arena.Frames(5);
        Alerts.Broadcast(arena.Enemy.Transform.Position, 60f, AlertType.GunHandling, arena.EnemyActor, isDirect: true);
        var off = Vector3.Distance(fighter.LastKnownThreatPosition, arena.Enemy.Transform.Position);
        Assert.InRange(off, mostOff / 4f, mostOff + 0.01f);
        Assert.Equal(mostOff == 0f, fighter.IsActualThreatPosition);
        arena.Frames(2);
        Assert.Equal(FighterState.investigate, fighter.State);
    }

    [Fact]
    public void Whom_he_lost_in_the_open_he_goes_to_look_for_then_searches_and_at_last_walks_his_round_again()
    {
        using var arena = new Arena();
        arena.Enemy.Transform.Position = new(0f, 0f, 12f);
        var fighter = arena.Add(Vector3.Zero, parts: static figure =>
        {
            figure.AddComponent<AIForget>(f => f.Duration = 15f);
            figure.AddComponent<Waypoints>(w => w.Points = [new(new(5f, 0f, 0f)), new(new(-5f, 0f, 0f))]);
        });
        Assert.True(arena.Until(() => fighter.CanSeeTheThreat && fighter.StateTime > 1f, 4f));
        arena.Enemy.Transform.Position = new(0f, -30f, 12f);
        Assert.True(arena.Until(() => fighter.State == FighterState.investigate, 3f));
        Assert.True(arena.Until(() => fighter.State == FighterState.search, 15f));
        Assert.True(arena.Until(() => fighter.State == FighterState.patrol, 40f));
        Assert.Null(fighter.Threat);
    }

    [Fact]
    public void What_one_has_seen_his_friends_within_call_know()
    {
        using var arena = new Arena();
        arena.Enemy.Transform.Position = new(0f, 0f, 12f);
        var friend = arena.Add(new(6f, 0f, 0f), heading: 180f);
        var stranger = arena.Add(new(25f, 0f, -10f), heading: 180f);
        arena.Seconds(0.5f);
        Assert.Equal((null, null), (friend.Threat, stranger.Threat));
        arena.Add(Vector3.Zero);
        arena.Seconds(0.5f);
        Assert.Equal((arena.EnemyActor, null), (friend.Threat, stranger.Threat));
    }

    [Fact]
    public void Who_is_flanked_looks_for_another_cover()
    {
        using var arena = new Arena();
        arena.Enemy.Transform.Position = new(0f, 0f, 14f);
        TestGround.Wall(new(0f, 0f, 2f), new(2.4f, 1.05f, 0.4f));
        var side = TestGround.Wall(new(-3f, 0f, -3f), new(2.4f, 1.05f, 0.4f), turn: -90f);
        var fighter = arena.Add(Vector3.Zero);
        Assert.True(arena.Until(() => fighter.State == FighterState.fightInCover, 8f));
        arena.Enemy.Transform.Position = new(-14f, 0f, 0f);
        Assert.True(arena.Until(() => fighter.Actor.Cover == side, 8f));
    }

    // ---- Grenades ----

    static SceneObject Template(Arena arena, float timer) =>
        arena.Game.Scenes.MakeTemplate("Grenade", root => root.AddComponent<Grenade>(g => g.Timer = timer));

    [Theory]
    [InlineData(3f, true)]
    [InlineData(1.2f, false)]
    public void He_runs_from_a_grenade_after_a_second_and_gets_away_if_it_gives_him_time(float timer, bool getsAway)
    {
        using var arena = new Arena();
        arena.Enemy.Transform.Position = new(0f, 0f, -45f);
        var fighter = arena.Add(new(0f, 0f, 10f));
        arena.Frames(5);
        var grenade = SceneObject.Instantiate(Template(arena, timer), new(0.5f, 0f, 10f), Quaternion.Identity);
        grenade.SetActive(true);
        grenade.GetComponent<Grenade>()!.Activate(0f, null);
        arena.Seconds(0.9f);
        Assert.Equal(FighterState.idle, fighter.State);
        arena.Seconds(0.2f);
        Assert.Equal(FighterState.avoidGrenade, fighter.State);
        arena.Seconds(timer);
        Assert.Equal(getsAway, fighter.Actor.IsAlive);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void He_throws_one_unless_a_friend_is_near_to_where_it_would_land(bool isFriendThere)
    {
        using var arena = new Arena();
        arena.Enemy.Transform.Position = new(0f, 0f, 14f);
        if (isFriendThere) TestGround.Add("Friend", new(6f, 0f, 14f), side: 1);
        var fighter = arena.Add(Vector3.Zero, setUp: static b => (b.Grenades.FirstCheckDelay, b.StandDuration) = (1f, 30f));
        fighter.GetComponent<CharacterMotor>()!.Grenade.Right = Template(arena, 10f);
        Assert.Equal(!isFriendThere, arena.Until(static () => GrenadeList.Count > 0, 8f));
    }

    // ---- People who take no part ----

    [Fact]
    public void A_civilian_without_a_round_stays_calm_until_somebody_fires()
    {
        using var arena = new Arena();
        var figure = TestGround.Add("Civilian", new(0f, 0f, 8f), side: 2).SceneObject;
        figure.AddComponent<AIMovement>();
        figure.AddComponent<AIWaypoints>();
        var civilian = figure.AddComponent<CivilianBrain>();
        figure.AddComponent<AIListener>();
        arena.Seconds(0.5f);
        Assert.Equal(CivilianState.idle, civilian.State);
        Alerts.Broadcast(Vector3.Zero, 20f, AlertType.Explosion, arena.EnemyActor, isDirect: true);
        Assert.Equal((CivilianState.follow, arena.EnemyActor), (civilian.State, civilian.Threat));
    }
}
