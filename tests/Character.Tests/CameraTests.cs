using System.Numerics;

namespace ZarnCharacter.Tests;

public class CameraTests
{
    [Fact]
    public void A_character_with_their_back_to_a_wall_is_hidden()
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
    public void The_camera_never_passes_through_a_wall_beside_the_character()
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

    [Fact]
    public void The_camera_changes_shoulders_at_an_obstacle()
    {
        using var ground = new TestGround();
        var camera = new SceneObject("Camera");
        camera.AddComponent<Camera>();
        var view = camera.AddComponent<ThirdPersonCamera>(c => c.Target = ground.Motor);
        ground.Seconds(1f);
        Assert.True(camera.Transform.Position.X > 0.3f);
        var post = TestGround.Box(new(0.6f, 1.5f, -0.9f), new(0.6f, 3f, 0.3f));
        ground.Seconds(1.5f);
        Assert.True(camera.Transform.Position is { X: < -0.3f, Z: < -2f }, $"{camera.Transform.Position}");
        EngineObject.DestroyNow(post);
        ground.Seconds(1.5f);
        Assert.True(camera.Transform.Position.X > 0.3f);

        // Beside a wall, the character's head must not cover the crosshair.
        TestGround.Box(new(0.5f, 1.5f, 0f), new(0.2f, 3f, 12f));
        view.IsAiming = true;
        ground.Seconds(1.5f);
        Assert.True(camera.Transform.Position.X < -0.3f, $"{camera.Transform.Position}");
    }

    [Theory]
    [InlineData(0f, false, false, true)]
    // The camera doesn't turn by itself while the player turns it, aims, or changes weapons.
    [InlineData(90f, false, false, false)]
    [InlineData(0f, true, false, false)]
    [InlineData(0f, false, true, false)]
    public void The_camera_follows_a_character_running_along_a_wall(
        float handTurnsPerSecond,
        bool isAiming,
        bool changesWeapons,
        bool turns
    )
    {
        using var ground = new TestGround();
        TestGround.Box(new(0f, 1.5f, -0.5f), new(40f, 3f, 0.2f));
        var camera = new SceneObject("Camera");
        camera.AddComponent<Camera>();
        var view = camera.AddComponent<ThirdPersonCamera>(c =>
            (c.Target, c.RunDirection, c.IsAiming) = (ground.Motor, Vector3.UnitX, isAiming)
        );
        for (var i = 0; i < 20; i++)
        {
            if (changesWeapons)
                TestGround.Arm(ground.Motor);
            view.Turn((i % 2 == 0 ? 1f : -1f) * handTurnsPerSecond * 0.05f, 0f);
            ground.Seconds(0.05f);
        }
        Assert.Equal(turns, view.Yaw is > 70f and < 115f);
        Assert.Equal(turns, camera.Transform.Position.X < -2f);
        Assert.Equal(view.Yaw, view.OwnTurn, 1f);
    }

    [Fact]
    public void The_camera_looks_down_at_a_dead_character()
    {
        using var ground = new TestGround();
        var camera = new SceneObject("Camera");
        camera.AddComponent<Camera>();
        var view = camera.AddComponent<ThirdPersonCamera>(c => c.Target = ground.Motor);
        ground.Seconds(0.5f);
        ground.Motor.Die();
        ground.Seconds(3f);
        var direction = Vector3.Normalize(ground.Motor.Transform.Position - camera.Transform.Position);
        Assert.True(view.Pitch > 40f && Vector3.Dot(direction, camera.Transform.Forward) > 0.95f, $"{view.Pitch}° {direction}");
    }
}
