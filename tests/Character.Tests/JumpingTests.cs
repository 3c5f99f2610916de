using System.Numerics;

namespace ZarnCharacter.Tests;

public class JumpingTests
{
    sealed class JumpCounter : Component, ICharacterPhysicsListener
    {
        public int Jumps;
        public int Landings;

        public void OnFootstep(Vector3 position) { }

        public void OnJump() => Jumps++;

        public void OnLand() => Landings++;
    }

    /// <summary>The length of a jump must not depend on the frame rate.</summary>
    [Theory]
    [InlineData(1f / 30f)]
    [InlineData(1f / 60f)]
    [InlineData(1f / 144f)]
    public void A_jump_turns_first_and_lands_once(float frame)
    {
        using var ground = new TestGround(frame);
        var figure = TestGround.Add("Jumper", new(5f, 0f, 0f), setUp: m => m.SceneObject.AddComponent<JumpCounter>());
        ground.Seconds(0.2f);
        figure.InputJump(90f, 1f);
        var highest = 0f;
        Assert.True(
            ground.Until(
                () =>
                {
                    highest = MathF.Max(highest, figure.Transform.Position.Y);
                    return figure.GetComponent<JumpCounter>()!.Landings == 1;
                },
                3f
            )
        );
        ground.Seconds(0.5f);
        Assert.Equal(1, figure.GetComponent<JumpCounter>()!.Jumps);
        Assert.Equal(1.8f, highest, 0.15f);
        Assert.Equal(5f + 6f, figure.Transform.Position.X, 0.7f);
        Assert.Equal(0f, figure.Transform.Position.Y, 0.02f);
    }

    [Theory]
    [InlineData(1f, 0.3f, 0f)] // Vaults over a thin wall.
    [InlineData(1.6f, 3f, 1.6f)] // Climbs onto a thick wall.
    [InlineData(2.5f, 3f, 0f)] // Can't get onto a high wall.
    public void Walls_are_vaulted_or_climbed(float height, float depth, float ends)
    {
        using var ground = new TestGround();
        TestGround.Wall(new(0f, 0f, 1f + depth / 2f), new(3f, height, depth));
        ground.Motor.Transform.Position = new(0f, 0f, 0.5f);
        ground.Frames(5);
        var wall = ground.Motor.FindClimbable(0f);
        Assert.Equal(height < 2f, wall is not null);
        if (wall is null)
            return;
        ground.Motor.InputClimbOrVault(wall);
        Assert.True(ground.Motor.IsClimbing);
        Assert.True(ground.Until(() => !ground.Motor.IsClimbing, 2f));
        ground.Seconds(0.3f);
        Assert.Equal(ends, ground.Position.Y, 0.03f);
        Assert.True(ground.Position.Z > 1f);
    }
}
