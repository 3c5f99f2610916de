using System.Numerics;

namespace WorldTests;

public class JoltsTests
{
    /// <summary>Every hit or shot turns the upper arm by a minimum angle, in degrees, even if the previous one isn't over yet.</summary>
    [Theory]
    [InlineData(MotionNames.GetHit, 8f)]
    [InlineData(MotionNames.Fire, 3f)]
    public void A_hit_and_a_shot_run_through_the_body_each_time(string trigger, float least)
    {
        using var game = new TestGame();
        var figure = new SceneObject("Figure");
        var skeleton = figure.AddComponent<Skeleton>(s => s.Shape = Human.Man.Shape);
        skeleton.Grow(Human.Man.Shape);
        var animator = figure.AddComponent<Animator>(a => (a.Controller, a.Avatar) = (HumanMotions.Controller, skeleton));
        animator.SetFloat(MotionNames.BodyValues[1], 1f);
        animator.SetFloat(MotionNames.IdleToAim, 1f);
        game.Seconds(0.5f);
        foreach (var _ in (int[])[1, 2])
        {
            var before = skeleton.Find("RightUpperArm")!.Rotation;
            animator.SetTrigger(trigger);
            game.Seconds(0.07f);
            var thrown =
                2f
                * MathF.Acos(MathF.Min(MathF.Abs(Quaternion.Dot(before, skeleton.Find("RightUpperArm")!.Rotation)), 1f))
                * (180f / MathF.PI);
            Assert.True(thrown > least, $"Only {thrown:0.0}°, in {animator.StateOf(2)}, {animator.StateOf(3)}.");
            game.Seconds(0.1f);
        }
    }
}
