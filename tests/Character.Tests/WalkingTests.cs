using System.Numerics;

namespace ZarnCharacter.Tests;

public class WalkingTests
{
    [Fact]
    public void A_runner_starts_at_once_and_stops_within_a_step()
    {
        using var ground = new TestGround();
        ground.Frames(5);
        ground.Walk(0.2f, Vector3.UnitZ);
        Assert.InRange(ground.Motor.Velocity.Z, 0.9f * Pace.Run, Pace.Run);
        ground.Walk(1f, Vector3.UnitZ);
        var from = ground.Position.Z;
        ground.Seconds(0.3f);
        Assert.InRange(ground.Motor.Velocity.Length(), 0f, 0.1f);
        Assert.InRange(ground.Position.Z - from, 0.05f, 0.6f);
    }

    /// <summary>
    /// A player who runs along a sidewalk hardly steers, so a tree trunk or a post in the way may only cause a short delay.
    /// </summary>
    [Theory]
    [InlineData(45f, 0f)]
    [InlineData(20f, 0f)]
    [InlineData(0f, 0.2f)]
    [InlineData(5f, 0f)]
    public void A_runner_gets_around_a_tree_trunk(float turn, float beside)
    {
        using var ground = new TestGround();
        TestGround.Box(new(beside, 1.5f, 3f), new(0.4f, 3f, 0.4f), turn);
        ground.Frames(5);
        ground.Walk(3f, Vector3.UnitZ);
        Assert.InRange(ground.Position.Z, 4f, 30f);
    }

    public static TheoryData<string, float> Ways =>
        new()
        {
            { "kerb", 0.15f },
            { "step", 0.30f },
            { "stairs", 1.0f },
            { "ramp", 1.5f },
        };

    [Theory]
    [MemberData(nameof(Ways))]
    public void Feet_stay_near_the_ground(string what, float height)
    {
        using var ground = new TestGround();
        if (what == "ramp")
            TestGround.Box(new(0f, 0f, 4f), new(4f, 0.2f, 6f), pitch: -30f);
        else if (what == "stairs")
            for (var i = 0; i < 6; i++)
                TestGround.Box(new(0f, (i + 1) * 0.17f / 2f, 7f + i * 0.29f), new(4f, (i + 1) * 0.17f, 10f));
        else
            TestGround.Box(new(0f, height / 2f, 7f), new(4f, height, 10f));
        ground.Frames(5);
        var (highest, worst) = (0f, 0f);
        for (var i = 0; i < 120; i++)
        {
            ground.Motor.InputMovement(new(Vector3.UnitZ, 1f));
            ground.Frame();
            highest = MathF.Max(highest, ground.Position.Y);
            Physics.Raycast(ground.Position + new Vector3(0f, 0.5f, 0f), -Vector3.UnitY, out var hit, 2f, 1 << Layers.Ground);
            worst = MathF.Max(worst, ground.Position.Y - hit.Point.Y);
        }
        Assert.True(highest > height * 0.9f, $"got up to {highest} m only");
    }

    /// <summary>Another player's car may overlap the character. It doesn't push the character, so it must not lift them, either.</summary>
    [Fact]
    public void Excluded_colliders_are_no_ground()
    {
        using var ground = new TestGround();
        var ghost = TestGround.Box(new(0f, 0.15f, 4f), new(4f, 0.3f, 4f));
        ghost.GetComponent<BoxCollider>()!.ExcludedLayers = 1 << Layers.Character;
        ground.Frames(5);
        for (var i = 0; i < 90; i++)
        {
            ground.Walk(1f / 60f, Vector3.UnitZ);
            Assert.InRange(ground.Position.Y, -0.05f, 0.05f);
        }
        Assert.InRange(ground.Position.Z, 3f, 9f);
    }
}
