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

    [Fact]
    public void Beside_a_wall_the_camera_stays_on_this_side_wherever_one_looks()
    {
        using var ground = new TestGround();
        const float wall = 0.32f;
        TestGround.Box(new(wall + 0.1f, 1.5f, 0f), new(0.2f, 3f, 12f));
        var camera = new SceneObject("Camera");
        camera.AddComponent<Camera>();
        var view = camera.AddComponent<ThirdPersonCamera>(c => c.Target = ground.Motor);
        for (var yaw = 0f; yaw < 360f; yaw += 10f)
        {
            view.Yaw = yaw;
            ground.Seconds(0.1f);
            Assert.True(camera.Transform.Position.X < wall, $"at {yaw}°: {camera.Transform.Position}");
        }
    }
}
