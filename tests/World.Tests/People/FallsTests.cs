using System.Numerics;

namespace WorldTests;

public class FallsTests
{
    /// <summary>The character is hit from one of four sides, on level ground or on a slope that rises ahead or to the right.</summary>
    [Theory]
    [InlineData(0f, 0f, 0f)]
    [InlineData(0f, -20f, 0f)]
    [InlineData(180f, -20f, 0f)]
    [InlineData(90f, -20f, 0f)]
    [InlineData(-90f, 0f, 20f)]
    [InlineData(0f, 0f, 20f)]
    public void A_fallen_character_lies_flat_on_the_ground(float from, float pitch, float roll)
    {
        using var game = new TestGame();
        var ground = new SceneObject("Ground") { Layer = Layers.Ground };
        ground.Transform.Rotation = Rotations.FromEuler(pitch, 0f, roll);
        ground.AddComponent<BoxCollider>(b => (b.Size, b.Center) = (new(40f, 1f, 40f), new(0f, -0.5f, 0f)));
        var figure = new SceneObject("Figure");
        var skeleton = figure.AddComponent<Skeleton>(s => s.Shape = Human.Man.Shape);
        skeleton.CreateBones(Human.Man.Shape);
        var animator = figure.AddComponent<Animator>(a => (a.Controller, a.Avatar) = (HumanMotions.Controller, skeleton));
        figure.AddComponent<FootPlanter>();
        game.Seconds(0.5f);

        animator.SetFloat(MotionNames.GetHitAngle, from);
        animator.SetBool(MotionNames.IsDead, true);
        game.Seconds(3f);

        foreach (var bone in (string[])["Hips", "Chest", "Head", "LeftFoot", "RightFoot"])
            Assert.True(
                ground.Transform.InverseTransformPoint(skeleton.Find(bone)!.Position).Y is > 0.02f and < 0.34f,
                $"{bone}: {ground.Transform.InverseTransformPoint(skeleton.Find(bone)!.Position).Y:0.00} m over the ground"
            );

        animator.SetBool(MotionNames.IsDead, false);
        game.Seconds(3f);
        Assert.Equal("Stand", animator.StateOf());
        Assert.InRange(skeleton.Find("Head")!.Position.Y, 1.4f, 1.7f);
    }
}
