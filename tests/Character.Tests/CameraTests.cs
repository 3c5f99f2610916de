using System.Numerics;

namespace ZarnCharacter.Tests;

public class CameraTests
{
    [Fact]
    public void Who_stands_with_his_back_to_a_wall_doesnt_fill_his_own_picture()
    {
        using var ground = new TestGround();
        var look = new SceneObject("Look", ground.Motor.Transform) { Layer = Layers.Default };
        look.AddComponent<MeshRenderer>();
        var camera = new SceneObject("Camera");
        var lens = camera.AddComponent<Camera>();
        camera.AddComponent<ThirdPersonCamera>(c => c.Target = ground.Motor);
        ground.Seconds(0.5f);
        Assert.True(IsSeen());

        var wall = TestGround.Box(new(0f, 1.5f, -0.7f), new(4f, 3f, 0.2f));
        ground.Seconds(0.1f);
        Assert.False(IsSeen());
        EngineObject.DestroyNow(wall);
        ground.Seconds(1f);
        Assert.True(IsSeen());

        bool IsSeen() => (lens.LayerMask & 1 << look.Layer) != 0;
    }
}
