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

    /// <summary>Each piece of furniture has a guard in front of it for each distance and each side from which a shot can come.</summary>
    [Theory]
    [InlineData("Desk", 1.6f, 0.76f, 0.8f)]
    [InlineData("Bench", 1.8f, 0.45f, 0.5f)]
    [InlineData("Counter", 4f, 1.1f, 0.7f)]
    public void Guards_shot_beside_furniture_fall_on_the_floor(string name, float width, float height, float depth)
    {
        const float spacing = 8f;
        using var game = new TestGame();
        new SceneObject("Floor") { Layer = Layers.Ground }.AddComponent<BoxCollider>(static b =>
            (b.Size, b.Center) = (new(200f, 1f, 200f), new(0f, -0.5f, 0f))
        );
        var size = new Vector3(width, height, depth);
        List<(CharacterMotor Guard, Vector3 Place, float From)> all = [];
        foreach (var gap in (float[])[0.3f, 0.6f, 1f])
            for (var from = -90f; from <= 180f; from += 90f)
            {
                var place = new Vector3(all.Count * spacing, 0f, 0f);
                var furniture = new SceneObject(name) { Layer = Layers.Ground };
                furniture.Transform.Position = place;
                furniture.AddComponent<BoxCollider>(b => (b.Size, b.Center) = (size, new(0f, height / 2f, 0f)));
                all.Add((Walkers.Place(DriverLook.Stranger(0), place - new Vector3(0f, 0f, depth / 2f + gap), 0f, side: 1), place, from));
            }
        game.Seconds(0.3f);
        foreach (var (guard, _, from) in all)
            new Hit(default, Util.HorizontalVector(from), 1000f, null, guard.SceneObject, HitType.Pistol, 0f).SendTo(guard.SceneObject);
        game.Seconds(3f);
        foreach (var (guard, place, from) in all)
        foreach (var bone in (string[])["Hips", "Chest", "Head"])
        {
            var position = guard.GetComponent<Animator>()!.Avatar!.Find(bone)!.Position - place;
            var isInside = MathF.Abs(position.X) < width / 2f && MathF.Abs(position.Z) < depth / 2f;
            Assert.True(position.Y < 0.34f && !isInside, $"Hit from {from}° at {guard.Transform.Position - place}: {bone} at {position}");
        }
    }
}
