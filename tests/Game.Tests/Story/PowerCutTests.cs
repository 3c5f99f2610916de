using ZarnCharacter;

namespace GameTests.Story;

public class PowerCutTests
{
    [Fact]
    public void The_light_goes_out_for_who_is_inside_and_whoever_searches_there_sees_less()
    {
        using var test = new TestGame(frameSeconds: 1f / 50f);
        var rooms = new SceneObject("Rooms");
        var lamp = rooms.AddComponent<MeshRenderer>(static r => r.SharedMaterials = [new Material("Glow") { Emission = Color.White }]);
        var power = PowerCut.Add(rooms.Transform, new(default, new(20f, 8f, 20f)));
        var player = new SceneObject("Player");
        player.AddComponent<Animator>();
        player.AddComponent<CapsuleCollider>();
        player.AddComponent<RigidBody>(static b => b.IsKinematic = true);
        player.AddComponent<MobileController>();
        player.AddComponent<CharacterMotor>();
        var actor = player.AddComponent<Actor>();
        test.Frames(2);

        power.Cut();
        var around = test.Game.Drawing.Surroundings;
        foreach (var (x, least, most) in ((float, float, float)[])[(0f, 0.1f, 0.4f), (30f, 1f, 1f), (0f, 0.1f, 0.4f)])
        {
            player.Transform.Position = new(x, 0f, 0f);
            test.Seconds(2f);
            Assert.InRange(around.LightLeft, least, most);
            Assert.Equal(x > 0f, actor.GetViewDistance(40f, isAlerted: true) == 40f);
        }
        Assert.Equal(Color.Black, lamp.SharedMaterials[0]!.Emission);
        EngineObject.Destroy(rooms);
        test.Frames(2);
        Assert.Equal(1f, around.LightLeft);
    }
}
