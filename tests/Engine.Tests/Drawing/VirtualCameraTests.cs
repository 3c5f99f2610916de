using System.Numerics;

namespace EngineTests;

public class VirtualCameraTests
{
    static T Make<T>(Vector3 position, Action<T>? setUp = null, Transform? parent = null)
        where T : VirtualCamera, new()
    {
        var holder = new SceneObject(typeof(T).Name, parent);
        holder.Transform.LocalPosition = position;
        return holder.AddComponent(setUp);
    }

    static CameraDriver Driver(Action<CameraDriver>? setUp = null) => new SceneObject("Camera").AddComponent(setUp);

    static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"{actual} instead of {expected}.");

    [Fact]
    public void The_newest_camera_of_the_highest_priority_is_shown_and_changes_blend()
    {
        using var game = new TestGame();
        var driver = Driver(d => d.BlendSeconds = 1f);
        var first = Make<VirtualCamera>(new(1f, 0f, 0f), c => c.Priority = 1);
        var second = Make<VirtualCamera>(new(3f, 0f, 0f), c => c.Priority = 1);
        Make<VirtualCamera>(new(5f, 0f, 0f));
        Make<VirtualCamera>(new(7f, 0f, 0f), c => (c.Priority, c.Channel) = (9, 1));

        game.Frame();
        Near(new(3f, 0f, 0f), driver.Transform.Position);

        second.Enabled = false;
        game.Seconds(0.5f);
        Near(new(2f, 0f, 0f), driver.Transform.Position);
        game.Seconds(0.6f);
        Near(new(1f, 0f, 0f), driver.Transform.Position);

        driver.Enabled = false;
        driver.Transform.Position = Vector3.Zero;
        game.Frame();
        Near(Vector3.Zero, driver.Transform.Position);
        Assert.Null(driver.Shown);
        Assert.True(first);
    }

    [Fact]
    public void A_cut_in_a_routine_never_shows_the_next_cameras_old_position()
    {
        using var game = new TestGame();
        var driver = Driver();
        var next = Make<DollyCamera>(default, c => c.Points = [new(4f, 0f, 0f)]);
        next.SceneObject.SetActive(false);
        new SceneObject("Cutter").AddComponent<Cutter>(c => c.Next = next);
        game.Frame();
        while (!next.IsActiveAndEnabled)
            game.Frame();
        Near(new(4f, 0f, 0f), driver.Transform.Position);
    }

    [Fact]
    public void Shots_made_in_asynchronous_code_are_shown_from_the_first_frame()
    {
        using var game = new TestGame();
        var target = new SceneObject("Target").Transform;
        target.Position = new(50f, 0f, 0f);
        game.Frame();
        var driver = Driver();
        var group = Make<ClearShotCamera>(default, c => c.Follow = c.LookAt = target);
        Make<VirtualCamera>(default, c => c.FollowOffset = new(0f, 0f, -9f), group.Transform);

        driver.ShowNow();

        Near(new(50f, 0f, -9f), driver.Transform.Position);
    }

    sealed class Cutter : Component
    {
        public DollyCamera Next = null!;

        protected override void OnStart() => StartRoutine(Cut());

        System.Collections.IEnumerator Cut()
        {
            yield return Wait.Seconds(0.05f);
            Next.SceneObject.SetActive(true);
        }
    }

    [Fact]
    public void Damping_covers_the_same_distance_at_any_frame_rate()
    {
        float DistanceMoved(float frameSeconds)
        {
            using var game = new TestGame(frameSeconds: frameSeconds);
            var target = new SceneObject("Target").Transform;
            var camera = Make<VirtualCamera>(default, c => (c.Follow, c.MoveDamping) = (target, 0.5f));
            game.Frame();
            target.Position = new(10f, 0f, 0f);
            game.Seconds(0.5f);
            return camera.Transform.Position.X;
        }

        Assert.Equal(6.32f, DistanceMoved(1f / 100f), 0.02f);
        Assert.Equal(6.32f, DistanceMoved(1f / 20f), 0.02f);
    }

    [Fact]
    public void An_orbit_stops_before_a_wall_and_within_its_range()
    {
        using var game = new TestGame();
        var target = new SceneObject("Target").Transform;
        var wall = new SceneObject("Wall");
        wall.Transform.Position = new(0f, 0f, -4f);
        wall.AddComponent<BoxCollider>(b => b.Size = new(20f, 20f, 1f));
        var camera = Make<OrbitCamera>(default, c => (c.Follow, c.HorizontalRange) = (target, new(0f, 90f)));

        game.Frame();
        Near(new(0f, 0f, -3.25f), camera.Transform.Position);
        Near(Vector3.UnitZ, camera.Transform.Forward);

        camera.Horizontal = 120f;
        game.Frame();
        Near(new(-6f, 0f, 0f), camera.Transform.Position);
    }

    [Fact]
    public void A_drag_outside_the_interface_turns_the_orbit()
    {
        using var game = new TestGame();
        var target = new SceneObject("Target").Transform;
        var camera = Make<OrbitCamera>(default, c => (c.Follow, c.TakesInput) = (target, true));
        var input = game.Game.Input;
        game.Frame();
        input.Set(MouseButton.Left, true);
        game.Frame();
        input.MovePointer(new(72f, 0f));
        game.Frame();

        Assert.Equal(16f, camera.Horizontal, 0.01f);
    }

    [Theory]
    [InlineData(0f, 0f)]
    [InlineData(0.25f, 3f)]
    [InlineData(1f, 12f)]
    public void A_dolly_moves_evenly_regardless_of_the_spacing_of_its_points(float position, float x)
    {
        using var game = new TestGame();
        var camera = Make<DollyCamera>(default, c =>
            (c.Points, c.Position) = ([new(0f, 0f, 0f), new(2f, 0f, 0f), new(12f, 0f, 0f)], position)
        );

        game.Frame();

        Assert.Equal(x, camera.Transform.Position.X, 0.05f);
    }

    [Fact]
    public void The_best_shot_with_a_clear_view_is_used()
    {
        using var game = new TestGame();
        var driver = Driver();
        var target = new SceneObject("Target").Transform;
        var group = Make<ClearShotCamera>(default, c => c.LookAt = target);
        Make<VirtualCamera>(new(0f, 0f, -10f), c => c.Priority = 2, group.Transform);
        Make<VirtualCamera>(new(0f, 0f, 10f), c => c.Priority = 1, group.Transform);

        game.Frame();
        Near(new(0f, 0f, -10f), driver.Transform.Position);

        var wall = new SceneObject("Wall");
        wall.Transform.Position = new(0f, 0f, -5f);
        wall.AddComponent<BoxCollider>();
        game.Seconds(2f);
        Near(new(0f, 0f, 10f), driver.Transform.Position);
        Near(-Vector3.UnitZ, driver.Transform.Forward);

        // Inside a house, a camera has no free view, although rays don't hit the walls from within.
        EngineObject.Destroy(wall);
        var house = new SceneObject("House");
        house.Transform.Position = new(0f, 0f, -10f);
        house.AddComponent<BoxCollider>(static b => b.Size = new(6f, 6f, 6f));
        game.Seconds(4f);
        Near(new(0f, 0f, 10f), driver.Transform.Position);

        // The target's own wall doesn't hide the house behind it.
        var ownWall = new SceneObject("Own wall", target);
        ownWall.Transform.LocalPosition = new(0f, 0f, -0.5f);
        ownWall.AddComponent<BoxCollider>(static b => b.Size = new(1f, 1f, 0.1f));
        game.Seconds(4f);
        Near(new(0f, 0f, 10f), driver.Transform.Position);
    }
}
