using System.Numerics;

namespace EngineTests;

public class TouchTests
{
    static (BoxCollider Zone, CallRecorder Diary) Zone(Vector3 position, Vector3 size)
    {
        var zone = PhysicsRig.Box("Zone", position, size);
        zone.IsTrigger = true;
        return (zone, zone.SceneObject.AddComponent<CallRecorder>());
    }

    [Fact]
    public void A_box_thrown_through_a_trigger_enters_once_and_leaves_once()
    {
        using var test = new TestGame();
        var (_, diary) = Zone(new(0f, 0f, 10f), new(4f, 4f, 4f));
        var box = PhysicsRig.Body("Box", Vector3.Zero);
        var own = box.SceneObject.AddComponent<CallRecorder>();
        box.UseGravity = false;
        box.Velocity = new(0f, 0f, 10f);
        test.Run(3f);
        Assert.Equal(["in Box", "out Box"], diary.Lines);
        Assert.Equal(["in Zone", "out Zone"], own.Lines);
        Assert.Equal(10f, box.Velocity.Z, 1e-3f);
    }

    [Fact]
    public void Objects_that_start_sleep_or_are_disabled_inside_enter_and_leave_once()
    {
        using var test = new TestGame();
        PhysicsRig.Ground();
        var (_, diary) = Zone(Vector3.Zero, new(8f, 8f, 8f));
        var box = PhysicsRig.Body("Box", new(0f, 0.5f, 0f));
        test.Run(4f);
        Assert.True(box.IsSleeping);
        Assert.Equal(["in Box"], diary.Lines);
        box.SceneObject.SetActive(false);
        test.Run(0.1f);
        Assert.Equal(["in Box", "out Box"], diary.Lines);

        box.SceneObject.SetActive(true);
        test.Run(4f);
        EngineObject.Destroy(box.SceneObject);
        test.Run(0.1f);
        Assert.Equal(4, diary.Lines.Count);
    }

    [Fact]
    public void A_push_wakes_a_body_that_is_just_falling_asleep()
    {
        using var test = new TestGame();
        PhysicsRig.Ground();
        var box = PhysicsRig.Body("Box", new(0f, 0.5f, 0f));
        for (var i = 0; i < 60; i++)
        {
            box.Velocity = Vector3.Zero;
            test.Run(0.8f + 0.02f * i);
            var height = box.Position.Y;
            box.AddForce(new(0f, 4f, 0f), ForceMode.VelocityChange);
            test.Run(0.2f);
            Assert.True(box.Position.Y > height + 0.4f, $"Pushed {0.8f + 0.02f * i:0.00} s after it stood still, it stays.");
            test.Run(0.8f);
        }
    }

    [Fact]
    public void A_compound_car_enters_with_each_collider_and_its_wheels()
    {
        using var test = new TestGame();
        var (_, diary) = Zone(new(0f, 0f, 10f), new(9f, 9f, 3f));
        var car = PhysicsRig.Body("Car", Vector3.Zero, new(1f, 1f, 4f));
        PhysicsRig.Box("Wing", new(0f, 1f, -2f), Vector3.One, car.Transform);
        var corner = new SceneObject("Wheel", car.Transform);
        corner.Transform.LocalPosition = new(1f, 0f, 1f);
        corner.AddComponent<WheelCollider>();
        car.IsKinematic = true;
        test.Run(3f, () => car.Transform.Position += new Vector3(0f, 0f, 0.16f));
        Assert.Equal(["in Car", "in Wheel", "in Wing", "out Wheel", "out Car", "out Wing"], diary.Lines);
    }

    [Fact]
    public void Two_triggers_on_bodies_meet_once_and_a_handler_may_destroy_either_side()
    {
        using var test = new TestGame();
        var (a, diary) = Zone(Vector3.Zero, Vector3.One);
        a.SceneObject.AddComponent<RigidBody>(b => b.UseGravity = false);
        var b = PhysicsRig.Body("Other", new(0f, 0f, 3f));
        b.GetComponent<BoxCollider>()!.IsTrigger = true;
        b.UseGravity = false;
        b.Velocity = new(0f, 0f, -5f);
        diary.WhenEntered = other => EngineObject.DestroyNow(other.SceneObject);
        test.Run(2f);
        Assert.Equal(2, diary.Lines.Count);
        Assert.Equal("in Other", diary.Lines[0]);
        Assert.True(b == null);
    }

    [Fact]
    public void A_body_falls_through_the_floor_while_its_collider_is_a_trigger()
    {
        using var test = new TestGame();
        PhysicsRig.Ground();
        var box = PhysicsRig.Body("Box", new(0f, 0.5f, 0f));
        test.Run(0.5f);
        box.GetComponent<BoxCollider>()!.IsTrigger = true;
        box.WakeUp();
        test.Run(0.5f);
        Assert.InRange(box.Position.Y, -2f, 0f);
        box.GetComponent<BoxCollider>()!.IsTrigger = false;
        box.Position = new(0f, 0.6f, 0f);
        test.Run(1f);
        Assert.Equal(0.5f, box.Position.Y, 0.05f);
    }

    [Fact]
    public void Collisions_report_position_and_impulse_to_both_sides()
    {
        using var test = new TestGame();
        PhysicsRig.Ground().SceneObject.AddComponent<CallRecorder>();
        var box = PhysicsRig.Body("Box", new(0f, 2f, 0f));
        var bumper = PhysicsRig.Box("Bumper", new(0f, 0f, 1f), Vector3.One, box.Transform);
        var diary = box.SceneObject.AddComponent<CallRecorder>();
        var ground = SceneObject.Find("Ground")!.GetComponent<CallRecorder>()!;
        test.Run(3f);
        Assert.Equal(["hit Ground", "hit Ground"], diary.Lines);
        Assert.Equal(["hit Box", "hit Bumper"], ground.Lines);
        var fall = MathF.Sqrt(2f * 9.81f * 1.5f);
        Assert.Equal(fall, diary.Hit.Speed.Y, 0.3f);
        Assert.Equal(1f, diary.Hit.First.Normal.Y, 0.01f);
        Assert.Equal(-1f, ground.Hit.First.Normal.Y, 0.01f);
        Assert.Equal(0f, diary.Hit.First.Point.Y, 0.1f);
        Assert.InRange(diary.Hit.Impulse.Y, 0.2f * 10f * fall, 1.2f * 10f * fall);

        box.Velocity = new(0f, 5f, 0f);
        test.Run(0.5f);
        Assert.Equal(4, diary.Lines.Count);
    }

    /// <summary>The simulation reuses the memory of earlier contacts. Their impulse must not be added to that of a new one.</summary>
    [Fact]
    public void An_impact_ignores_earlier_contacts()
    {
        using var test = new TestGame();
        PhysicsRig.Ground();
        var heavy = PhysicsRig.Body("Heavy", new(0f, 0.5f, 0f), mass: 100_000f);
        test.Run(0.5f);
        EngineObject.Destroy(heavy.SceneObject);
        test.Run(0.1f);
        var box = PhysicsRig.Body("Box", new(0f, 1.5f, 0f));
        box.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, 0.2f);
        var diary = box.SceneObject.AddComponent<CallRecorder>();
        test.Run(1f);
        Assert.InRange(diary.Hit.Impulse.Y, 5f, 100f);
    }

    [Fact]
    public void Excluded_layers_and_ignored_pairs_stop_colliding_even_at_rest()
    {
        using var test = new TestGame();
        var ground = PhysicsRig.Ground();
        var boxes = Enumerable.Range(0, 4).Select(i => PhysicsRig.Body($"Box {i}", new(i * 3f, 0.5f, 0f))).ToArray();
        boxes[1].SceneObject.Layer = 7;
        test.Run(4f);
        Assert.All(boxes, b => Assert.True(b.IsSleeping));
        Physics.IgnoreCollision(ground, boxes[0].GetComponent<BoxCollider>()!);
        Physics.SetLayersCollide(7, 0, false);
        boxes[2].GetComponent<BoxCollider>()!.ExcludedLayers = 1 << 0;
        test.Run(1f);
        Assert.Equal([true, true, true, false], boxes.Select(b => b.Position.Y < -1f));
    }
}
