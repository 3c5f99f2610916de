using System.Numerics;

namespace WorldTests;

public class WardrobeTests
{
    [Fact]
    public void Clothes_hide_the_skin_below_them_while_worn()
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
    public void Nobody_appears_before_all_clothes_are_loaded()
    {
        using var game = new TestGame();
        var body = Body.Add(new SceneObject("Figure").Transform, isWoman: false);
        string[] outfit = ["hair_5_m", "dress_5_m", "pant_6_m", "shoe_4_m"]; // Not worn in other tests, so they aren't loaded yet.
        Dressing.PutOn(body, outfit);
        var hiddenFrames = 0;
        while (!body.GetComponentsInChildren<SkinnedMeshRenderer>().Any(static r => r.Enabled))
        {
            Assert.InRange(++hiddenFrames, 1, 20);
            game.Frames(1);
        }
        Assert.Equal(outfit, body.GetComponentsInChildren<Garment>().Select(static garment => garment.ItemId));
        Assert.All(body.GetComponentsInChildren<Garment>(), static g =>
            Assert.True(g.GetComponentInChildren<SkinnedMeshRenderer>()!.Enabled)
        );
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
                    foreach (
                        var corner in SurfaceFinder
                            .Find(form.Whole, Bounds.FromMinMax(new(-0.2f, 0.7f, -0.2f), new(0.2f, 1.4f, 0.2f)), 0.02f)
                            .Vertices
                    )
                        if (kind == "dress" ? corner.Position.Y > 1.06f : corner.Position.Y < 0.98f)
                            Assert.True(
                                design.Pieces[0].Solid(corner.Position) < -0.002f || MathF.Abs(corner.Position.X) > 0.12f,
                                $"{kind}_{number} at {corner.Position}"
                            );
                }
        }
    }

    /// <summary>Skin or a shirt behind an open jacket would poke through its simplified levels of detail.</summary>
    [Fact]
    public void Nothing_is_worn_below_the_back_of_an_open_jacket()
    {
        foreach (var human in new[] { Human.Man, Human.Woman })
            for (var number = 0; Tops.Design(human, number) is { } design; number++)
            {
                if (design.Pieces is not [_, var shirt])
                    continue;
                Assert.True(design.Covers.HasFlag(BodyPart.Shoulders), $"dress_{number}");
                var behind = Sculptor.Make(shirt, human).First().Piece.Mesh.Vertices.Where(static v => v.Z < -0.02f && v.Y < 1.4f);
                Assert.Empty(behind);
            }
    }

    [Fact]
    public void Distant_characters_have_fewer_triangles()
    {
        using var game = new TestGame();
        var body = Body.Add(new SceneObject("Figure").Transform, isWoman: false);
        game.Frames(3);
        Dressing.PutOn(body, "hair_4_m", "shoe_0_m");
        game.Frames(3);
        var all = body.GetComponentsInChildren<SkinnedMeshRenderer>(true).ToArray();
        foreach (var (away, maxTriangles) in new[] { (3f, 30000), (10f, 4000), (30f, 1300), (80f, 500) })
        {
            var shown = all.Where(r => r.Enabled && r.MinDistance <= away && r.MaxDistance > away).ToArray();
            Assert.InRange(shown.Sum(r => r.Mesh!.TriangleCount), 100, maxTriangles);
            Assert.Single(shown, static r => r.Mesh!.Name == "Hair");
        }
    }

    /// <summary>Simpler levels of detail have flatter hair, but it must still cover the skull.</summary>
    [Theory]
    [InlineData("hair_1_f")]
    [InlineData("hair_4_m")]
    public void Hair_covers_the_skull_at_every_distance(string item)
    {
        const int samples = 1000;
        var form = new HairForm(item.EndsWith('f') ? Human.Woman : Human.Man);
        var middle = new Vector3(0f, 1.71f, -0.02f);
        var hair = Wardrobe.Make(item);
        foreach (var level in FigureLevel.All)
        {
            var bald = 0;
            for (var i = 0; i < samples; i++)
            {
                // Spread the directions evenly over a sphere.
                var (height, turn) = (1f - 2f * (i + 0.5f) / samples, i * 2.39996f);
                var (sin, cos) = MathF.SinCos(turn);
                var direction = new Vector3(cos, 0f, sin) * MathF.Sqrt(1f - height * height) + height * Vector3.UnitY;
                var skull = 0f;
                while (form.Skull(middle + direction * skull) < 0f)
                    skull += 0.002f;
                if (
                    HairForm.AboveHairline(middle + direction * skull) > 0.015f
                    && Reach(hair["Hair" + level.Suffix].Mesh, direction) < skull
                )
                    bald++;
            }
            Assert.True(bald < samples / 50, $"{item}{level.Suffix}: {bald}");
        }

        float Reach(Mesh mesh, Vector3 direction)
        {
            var maxDistance = 0f;
            var part = mesh.Submeshes[0];
            for (var t = 0; t < part.Length; t += 3)
            {
                var (a, b, c) = (mesh.Vertices[part[t]] - middle, mesh.Vertices[part[t + 1]] - middle, mesh.Vertices[part[t + 2]] - middle);
                var across = Vector3.Cross(direction, c - a);
                var volume = Vector3.Dot(b - a, across);
                if (volume == 0f)
                    continue;
                var other = Vector3.Cross(-a, b - a);
                var (u, v) = (Vector3.Dot(-a, across) / volume, Vector3.Dot(direction, other) / volume);
                if (u >= 0f && v >= 0f && u + v <= 1f)
                    maxDistance = MathF.Max(maxDistance, Vector3.Dot(c - a, other) / volume);
            }
            return maxDistance;
        }
    }
}
