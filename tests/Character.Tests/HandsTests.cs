using System.Numerics;

namespace ZarnCharacter.Tests;

public class HandsTests
{
    [Fact]
    public void A_grenade_in_the_hand_is_put_away_when_the_player_has_to_let_go_of_his_figure()
    {
        using var ground = new TestGround();
        var template = ground.Game.Scenes.MakeTemplate("Grenade", static root => root.AddComponent<Grenade>());
        ground.Motor.Grenade.Right = template;
        var camera = new SceneObject("Camera").AddComponent<ThirdPersonCamera>();
        var reach = new SceneObject("Reach");
        reach.SetActive(false);
        var hands = ground.Motor.SceneObject.AddComponent<ThirdPersonInput>(i => (i.Camera, i.ExplosionPreview) = (camera, reach));
        ground.Frames(5);
        Hold(true);
        Assert.Equal((true, true), (ground.Motor.HasGrenadeInHand, reach.ActiveSelf));
        hands.Enabled = false;
        Hold(false);
        hands.Enabled = true;
        ground.Seconds(1f);
        Assert.Equal((false, false, 0), (ground.Motor.HasGrenadeInHand, reach.ActiveSelf, GrenadeList.Count));

        Hold(true);
        CharacterHealth.Get(ground.Motor.SceneObject)!.Deal(1000f);
        ground.Frames(3);
        Assert.False(reach.ActiveSelf);

        void Hold(bool on)
        {
            ground.Game.Input.Set(Key.G, on);
            ground.Seconds(0.3f);
        }
    }

    [Fact]
    public void By_touch_he_aims_at_enemies_by_himself_but_at_nobody_who_takes_no_part()
    {
        using var ground = new TestGround();
        new SceneObject("Camera").AddComponent<MobileCamera>();
        var pads = ground.Motor.SceneObject.AddComponent<MobileController>();
        var other = TestGround.Add("Other", new(0.5f, 0f, 5f), side: 1);
        ground.Frames(5);
        pads.HasAiming = true;
        ground.Frames(2);
        Assert.Equal(other, pads.otherTarget);
        other.GetComponent<Actor>()!.TakesNoPart = true;
        ground.Frames(2);
        Assert.Null(pads.otherTarget);

        other.GetComponent<Actor>()!.TakesNoPart = false;
        other.Transform.Position = new(4f, 0f, 5f);
        pads.HasAiming = false;
        ground.Seconds(1f);
        Assert.InRange(Util.HorizontalAngle(ground.Motor.Transform.Forward), 30f, 45f);
    }
}
