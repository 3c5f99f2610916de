using System.Numerics;

namespace EngineTests;

public class QueryTests
{
    [Fact]
    public void Rays_return_the_nearest_matching_hit()
    {
        using var test = new TestGame();
        var around = PhysicsRig.Box("Around", new(0f, 0f, 0f), new(4f, 4f, 4f));
        var zone = PhysicsRig.Box("Zone", new(0f, 0f, 5f), Vector3.One);
        zone.IsTrigger = true;
        var glass = PhysicsRig.Box("Glass", new(0f, 0f, 8f), Vector3.One);
        glass.SceneObject.Layer = 3;
        var body = PhysicsRig.Body("Body", new(0f, 0f, 12f));
        PhysicsRig.Box("Bumper", new(0f, 0f, 2f), Vector3.One, body.Transform);

        Assert.Equal("Glass", Name(Vector3.Zero));
        Assert.Equal("Body", Name(Vector3.Zero, 1 << 0));
        Assert.Equal("Zone", Name(Vector3.Zero, triggers: true));
        Assert.Equal("Around", Name(new(0f, 0f, -9f)));
        Assert.Equal("", Name(Vector3.Zero, length: 7f));

        var hits = new RaycastHit[8];
        Assert.Equal(
            ["Around", "Zone", "Glass", "Body", "Bumper"],
            hits[..Physics.RaycastAll(new(0f, 0f, -9f), Vector3.UnitZ, hits, hitTriggers: true)].Select(h => h.Collider.Name)
        );
        Assert.Equal(2, Physics.RaycastAll(new(0f, 0f, -9f), Vector3.UnitZ, hits.AsSpan(0, 2)));
        // With many colliders, the query uses a different search.
        for (var i = 0; i < 40; i++)
            PhysicsRig.Box("Far", new(30f + 2f * i, 0f, 0f), Vector3.One);
        Assert.Equal(
            ["Around", "Glass", "Body", "Bumper"],
            hits[..Physics.RaycastAll(new(0f, 0f, -9f), Vector3.UnitZ, hits)].Select(h => h.Collider.Name)
        );
        Assert.Equal(1, Physics.RaycastAll(new(0f, 0f, -9f), Vector3.UnitZ, hits, layerMask: 1 << 3));

        Physics.Raycast(new(0f, 0f, -9f), Vector3.UnitZ * 3f, out var hit);
        Assert.Equal((7f, -Vector3.UnitZ, new Vector3(0f, 0f, -2f)), (hit.Distance, hit.Normal, hit.Point));
        EngineObject.Destroy(around);
        Assert.Equal("Glass", Name(new(0f, 0f, -9f)));

        static string Name(Vector3 from, int mask = Layers.All, bool triggers = false, float length = 100f) =>
            Physics.Raycast(from, Vector3.UnitZ, out var hit, length, mask, triggers) ? hit.Collider.Name : "";
    }

    [Fact]
    public void Overlap_tests_use_exact_shapes_and_not_only_boxes()
    {
        using var test = new TestGame();
        var ball = new SceneObject("Ball").AddComponent<SphereCollider>(c => c.Radius = 1f);
        var pole = new SceneObject("Pole").AddComponent<CapsuleCollider>(c =>
        {
            c.Center = new(5f, 0f, 0f);
            c.Radius = 0.5f;
            c.Height = 4f;
            c.Direction = 0;
        });
        var zone = PhysicsRig.Box("Zone", new(0f, 5f, 0f), Vector3.One);
        zone.IsTrigger = true;
        var found = new Collider?[4];

        // Inside the ball's bounding box, but outside the ball.
        Assert.Equal(0, Physics.OverlapSphere(new(0.9f, 0.9f, 0f), 0.2f, found));
        Assert.Equal(1, Physics.OverlapSphere(new(0.9f, 0.9f, 0f), 0.4f, found));
        Assert.Equal(ball, found[0]);
        Assert.Equal(
            0,
            Physics.OverlapBox(new(0f, 0f, 3f), new(0.5f, 0.5f, 1.9f), Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI / 2f), found)
        );
        Assert.Equal(2, Physics.OverlapCapsule(new(0f, 0f, 0f), new(4f, 0f, 0f), 0.1f, found));
        Assert.Equal(
            (0, 1),
            (Physics.OverlapSphere(new(0f, 5f, 0f), 0.1f, found), Physics.OverlapSphere(new(0f, 5f, 0f), 0.1f, found, findTriggers: true))
        );

        Assert.True(Physics.SphereCast(new(0.5f, 0f, -9f), 1f, Vector3.UnitZ, out var hit));
        Assert.Equal(9f - MathF.Sqrt(4f - 0.25f), hit.Distance, 0.01f);
        Assert.True(hit.Normal.Z < -0.9f && hit.Collider == ball);

        Assert.Equal(0f, Vector3.Distance(new(1f, 0f, 0f), ball.ClosestPoint(new(3f, 0f, 0f))), 1e-3f);
        Assert.Equal(new(0.2f, 0f, 0f), ball.ClosestPoint(new(0.2f, 0f, 0f)));
        Assert.Equal(0f, Vector3.Distance(new(5f, 0.5f, 0f), pole.ClosestPoint(new(5f, 3f, 0f))), 1e-3f);
        Assert.Equal(0f, Vector3.Distance(new(4f, 1f, 1f), pole.Bounds.Size), 1e-2f);
    }

    [Fact]
    public void Queries_and_steps_allocate_nothing()
    {
        using var test = new TestGame();
        PhysicsRig.Ground();
        for (var i = 0; i < 5; i++)
            PhysicsRig.Body($"Box {i}", new(i * 1.5f, 2f, 0f)).Velocity = new(0f, 0f, 3f);
        var zone = PhysicsRig.Box("Zone", new(0f, 0f, 0f), new(3f, 3f, 3f));
        zone.IsTrigger = true;
        var hits = new RaycastHit[8];
        var found = new Collider?[8];
        var bytes = Allocations.Of(() =>
        {
            test.Game.Frame(PhysicsRig.Step);
            Physics.Raycast(new(0f, 9f, 0f), -Vector3.UnitY, out _, hitTriggers: true);
            Physics.RaycastAll(new(0f, 9f, 0f), -Vector3.UnitY, hits);
            Physics.OverlapSphere(Vector3.Zero, 3f, found, findTriggers: true);
            Physics.SphereCast(new(0f, 9f, 0f), 1f, -Vector3.UnitY, out _);
            zone.ClosestPoint(new(0f, 9f, 0f));
        });
        Assert.Equal(0, bytes);
    }
}
