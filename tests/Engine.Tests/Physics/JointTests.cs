using System.Numerics;

namespace EngineTests;

public class JointTests
{
    [Fact]
    public void A_door_swings_within_its_limits_and_breaks_off()
    {
        using var test = new TestGame();
        var door = PhysicsRig.Body("Door", new(0.5f, 1.5f, 0f), new(1f, 2f, 0.1f), 20f);
        var hinge = door.SceneObject.AddComponent<HingeJoint>(h =>
        {
            h.Anchor = new(-0.5f, 0f, 0f);
            h.Axis = Vector3.UnitY;
            h.UseLimits = true;
            h.MinAngle = -60f;
            h.MaxAngle = 30f;
        });
        door.AngularVelocity = new(0f, 5f, 0f);
        var (min, max) = (0f, 0f);
        test.Run(3f, () =>
        {
            min = MathF.Min(min, hinge.Angle);
            max = MathF.Max(max, hinge.Angle);
            Assert.Equal(0f, Vector3.Distance(new(0f, 1.5f, 0f), door.Transform.TransformPoint(new(-0.5f, 0f, 0f))), 0.01f);
        });
        Assert.Equal(30f, max, 3f);
        Assert.InRange(min, -63f, 29f);

        hinge.BreakForce = 5000f;
        test.Run(0.1f);
        Assert.True(hinge);
        door.AddForce(new(0f, 0f, 1e6f));
        test.Run(1f);
        Assert.True(hinge == null && door.GetComponent<HingeJoint>() is null);
        Assert.True(Vector3.Distance(door.Position, new(0f, 1.5f, 0f)) > 2f);
    }

    [Fact]
    public void A_new_target_angle_wakes_a_sleeping_barrier()
    {
        using var test = new TestGame();
        var barrier = PhysicsRig.Body("Barrier", new(1f, 1f, 0f), new(2f, 0.1f, 0.1f));
        barrier.UseGravity = false;
        var hinge = barrier.SceneObject.AddComponent<HingeJoint>(h =>
        {
            h.Anchor = new(-0.5f, 0f, 0f);
            h.Axis = Vector3.UnitZ;
            h.UseSpring = true;
            h.Spring = 20f;
            h.Damper = 5f;
        });
        test.Run(5f);
        Assert.True(barrier.IsSleeping);
        hinge.TargetAngle = 70f;
        test.Run(5f);
        Assert.Equal(70f, hinge.Angle, 3f);
    }

    /// <summary>Like the coupling of a trailer: pitch within limits, free yaw, and no roll relative to the car.</summary>
    [Fact]
    public void A_trailer_follows_its_car_in_circles()
    {
        using var test = new TestGame();
        var car = PhysicsRig.Body("Car", new(0f, 0f, 3f), new(2f, 1f, 4f), 1000f);
        var trailer = PhysicsRig.Body("Trailer", new(0f, 0f, -2f), new(2f, 1f, 4f), 500f);
        car.UseGravity = false;
        trailer.UseGravity = false;
        trailer.SceneObject.AddComponent<ConfigurableJoint>(j =>
        {
            j.ConnectedBody = car;
            j.Anchor = new(0f, 0f, 2.7f);
            j.MotionX = JointMotion.Locked;
            j.MotionY = JointMotion.Locked;
            j.MotionZ = JointMotion.Locked;
            j.AngularMotionX = JointMotion.Limited;
            j.MinAngleX = -30f;
            j.MaxAngleX = 30f;
            j.AngularMotionZ = JointMotion.Locked;
        });
        car.AngularVelocity = new(0f, 1f, 0f);
        var turned = 0f;
        test.Run(20f, () =>
        {
            turned = MathF.Max(turned, MathF.Acos(Math.Clamp(Vector3.Dot(car.Transform.Forward, trailer.Transform.Forward), -1f, 1f)));
            trailer.AddTorque(new(0f, 0f, 200f));
            car.AddTorque(new(0f, 0f, -200f));
            Assert.Equal(
                0f,
                Vector3.Distance(car.Transform.TransformPoint(new(0f, 0f, -2.3f)), trailer.Transform.TransformPoint(new(0f, 0f, 2.7f))),
                0.05f
            );
        });
        Assert.True(turned > 1.5f, $"{turned}");
        Assert.Equal(0f, Vector3.Dot(car.Transform.Up, trailer.Transform.Right), 0.05f);

        // Pitch alone, against its limit.
        test.Run(5f, () => trailer.AddTorque(trailer.Transform.Right * 3000f));
        Assert.InRange(MathF.Abs(MathF.Asin(Vector3.Dot(car.Transform.Up, trailer.Transform.Forward))) * 57.3f, 25f, 33f);
    }

    [Fact]
    public void A_weight_hangs_on_its_spring()
    {
        using var test = new TestGame();
        var weight = PhysicsRig.Body("Weight", new(0f, 3f, 0f), Vector3.One, 10f);
        weight.SceneObject.AddComponent<SpringJoint>(s =>
        {
            s.AutoConnectedAnchor = false;
            s.ConnectedAnchor = new(0f, 5f, 0f);
            s.MaxDistance = 1f;
            s.Spring = 100f;
            s.Damper = 30f;
        });
        test.Run(10f);
        Assert.Equal(5f - 1f - 98.1f / 100f, weight.Position.Y, 0.01f);
    }
}
