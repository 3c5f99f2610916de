using System.Numerics;

namespace WorldTests;

public class JoltsTests
{
    /// <summary>Every hit or shot turns the upper arm by a minimum angle, in degrees, even if the previous one isn't over yet.</summary>
    [Theory]
    [InlineData(MotionNames.GetHit, 8f)]
    [InlineData(MotionNames.Fire, 3f)]
    public void Each_hit_and_shot_shakes_the_body(string trigger, float minDegrees)
    {
        using var game = new TestGame();
        var figure = new SceneObject("Figure");
        var skeleton = figure.AddComponent<Skeleton>(s => s.Shape = Human.Man.Shape);
        skeleton.CreateBones(Human.Man.Shape);
        var animator = figure.AddComponent<Animator>(a => (a.Controller, a.Avatar) = (HumanMotions.Controller, skeleton));
        animator.SetFloat(MotionNames.BodyValues[1], 1f);
        animator.SetFloat(MotionNames.IdleToAim, 1f);
        game.Seconds(0.5f);
        foreach (var _ in (int[])[1, 2])
        {
            var before = skeleton.Find("RightUpperArm")!.Rotation;
            animator.SetTrigger(trigger);
            game.Seconds(0.07f);
            var degrees =
                2f
                * MathF.Acos(MathF.Min(MathF.Abs(Quaternion.Dot(before, skeleton.Find("RightUpperArm")!.Rotation)), 1f))
                * (180f / MathF.PI);
            Assert.True(degrees > minDegrees, $"Only {degrees:0.0}°, in {animator.StateOf(2)}, {animator.StateOf(3)}.");
            game.Seconds(0.1f);
        }
    }
}
