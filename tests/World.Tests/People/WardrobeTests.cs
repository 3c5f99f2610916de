using System.Numerics;

namespace WorldTests;

public class WardrobeTests
{
    [Fact]
    public void Clothes_hide_the_skin_below_them_until_they_are_taken_off()
    {
        using var game = new TestGame();
        var body = Body.Add(new SceneObject("Figure").Transform, isWoman: false);
        game.Frames(3);
        Dressing.PutOn(body, "shoe_0_m");
        game.Frames(3);
        var feet = body.GetComponentsInChildren<SkinnedMeshRenderer>(true).Where(r => r.Mesh!.Name == "Feet").ToArray();
        Assert.NotEmpty(feet);
        Assert.All(feet, r => Assert.False(r.Enabled));

        EngineObject.Destroy(body.GetComponentInChildren<Garment>()!.SceneObject);
        game.Frames(2);
        Assert.All(feet, r => Assert.True(r.Enabled));
    }

    [Fact]
    public void Cloth_lies_over_the_body_that_it_covers()
    {
        foreach (var human in new[] { Human.Man, Human.Woman })
        {
            var form = new BodyForm(human);
            foreach (var (kind, last) in new[] { ("dress", 5), ("pant", 4) })
                for (var number = 0; number <= last; number++)
                {
                    var design = kind == "dress" ? Tops.Design(human, number)! : Trousers.Design(human, number)!;
                    foreach (var corner in SurfaceFinder.Find(form.Whole,
                        Bounds.FromMinMax(new(-0.2f, 0.7f, -0.2f), new(0.2f, 1.4f, 0.2f)), 0.02f).Vertices)
                        if (kind == "dress" ? corner.Position.Y > 1.06f : corner.Position.Y < 0.98f)
                            Assert.True(design.Pieces[0].Solid(corner.Position) < -0.002f || MathF.Abs(corner.Position.X) > 0.12f,
                                $"{kind}_{number} at {corner.Position}");
                }
        }
    }

    [Fact]
    public void The_farther_off_somebody_is_the_fewer_triangles_show_him()
    {
        using var game = new TestGame();
        var body = Body.Add(new SceneObject("Figure").Transform, isWoman: false);
        game.Frames(3);
        Dressing.PutOn(body, "hair_4_m", "shoe_0_m");
        game.Frames(3);
        var all = body.GetComponentsInChildren<SkinnedMeshRenderer>(true).ToArray();
        foreach (var (away, most) in new[] { (3f, 30000), (10f, 4000), (30f, 1300), (80f, 500) })
        {
            var shown = all.Where(r => r.Enabled && r.SeenFrom <= away && r.SeenTo > away).ToArray();
            Assert.InRange(shown.Sum(r => r.Mesh!.TriangleCount), 100, most);
            Assert.Single(shown, static r => r.Mesh!.Name == "Hair");
        }
    }
}
