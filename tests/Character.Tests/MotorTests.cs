using System.Numerics;

namespace ZarnCharacter.Tests;

public class MotorTests
{
    sealed class Hands : Component, IPlayerController;

    sealed class Named : Component, ICharacterName
    {
        public string CharacterName { get; set; } = "Friend";
    }

    sealed class Diary : Component, ICharacterWalkListener
    {
        public List<string> Lines = [];

        public void OnStop() => Lines.Add("stop");

        public void OnWalk() => Lines.Add("walk");

        public void OnRun() => Lines.Add("run");

        public void OnSprint() => Lines.Add("sprint");

        public void OnCallMade() => Lines.Add("call");
    }

    [Fact]
    public void A_player_waits_until_the_world_is_there_and_others_dont()
    {
        using var ground = new TestGround();
        var player = TestGround.Add("Player", new(5f, 0f, 0f), setUp: m => m.SceneObject.AddComponent<Hands>());
        ground.Frames(2);
        Assert.Equal((true, false), (ground.Motor.started, player.started));
        ground.Seconds(3.1f);
        Assert.True(player.started);
        Assert.Equal(player, Characters.MainPlayer.Motor);
    }

    [Fact]
    public void He_is_held_before_the_world_begins_and_freed_then()
    {
        using var ground = new TestGround();
        ground.Frames(2);
        Characters.IsWorldStarted = false;
        try
        {
            ground.Walk(0.5f, Vector3.UnitZ);
            Assert.Equal(0f, ground.Position.Z, 0.15f);
        }
        finally
        {
            Characters.IsWorldStarted = true;
        }
        ground.Walk(0.5f, Vector3.UnitZ);
        Assert.True(ground.Position.Z > 1f);
    }

    [Fact]
    public void A_companion_puts_his_weapon_away()
    {
        using var ground = new TestGround();
        var friend = TestGround.Add("Companion", new(5f, 0f, 0f), setUp: m => m.SceneObject.AddComponent<Named>());
        var gun = TestGround.Arm(friend);
        ground.Seconds(1f);
        Assert.Equal((WeaponEquipState.equipped, true), (friend.WeaponEquipState, gun.SceneObject.ActiveSelf));
        ground.Seconds(2f);
        Assert.Equal((WeaponEquipState.unequipped, false), (friend.WeaponEquipState, gun.SceneObject.ActiveSelf));
        friend.Story1PoliceOfficeExit();
        Assert.False(friend.Enabled);
    }

    [Fact]
    public void Each_change_of_pace_is_told_once_and_heavy_weapons_are_carried_at_a_walk()
    {
        using var ground = new TestGround();
        var diary = ground.Motor.SceneObject.AddComponent<Diary>();
        ground.Frames(2);
        foreach (var pace in (float[])[0.5f, 0.6f, 1f, 2f])
            ground.Walk(0.1f, Vector3.UnitZ, pace);
        ground.Frames(2);
        Assert.Equal(["walk", "run", "sprint", "stop"], diary.Lines);
        TestGround.Arm(ground.Motor);
        ground.Motor.Weapon.IsHeavy = true;
        ground.Seconds(1f);
        ground.Walk(1f, Vector3.UnitZ, 2f);
        Assert.Equal(Pace.Walk, ground.Motor.Velocity.Length(), 0.05f);
    }

    [Fact]
    public void Tools_do_their_work_when_they_are_used()
    {
        using var ground = new TestGround();
        var diary = ground.Motor.SceneObject.AddComponent<Diary>();
        Take<Radio>();
        ground.Motor.InputFire();
        ground.Seconds(1f);
        Assert.Equal(["call"], diary.Lines);
        Take<Phone>();
        ground.Drive(1f, m => m.InputUseToolAlternate());
        Assert.Equal(["call", "call"], diary.Lines);

        var lamp = new SceneObject("Lamp").AddComponent<Light>();
        lamp.Transform.SetParent(Take<Flashlight>().Transform);
        ground.Drive(1f, m => m.InputUseTool(false));
        Assert.True(lamp.Enabled);
        ground.Seconds(0.5f);
        Assert.False(lamp.Enabled);

        T Take<T>()
            where T : Tool, new()
        {
            var item = new SceneObject(typeof(T).Name, ground.Motor.Transform);
            ground.Motor.Weapon = new() { RightItem = item };
            var tool = item.AddComponent<T>();
            ground.Seconds(1f);
            return tool;
        }
    }
}
