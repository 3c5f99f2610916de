using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Draws flat shapes on a site's ground. Positions are in meters to the right and to the back of the site's center; corners run clockwise.
/// </summary>
sealed class FloorPainter(CitySite site, string slot)
{
    const float TextureLength = 1.9f;

    readonly MeshBuilder builder = new(slot);

    /// <summary>Height above the ground, in meters. Shapes on top of others need a little more.</summary>
    public float Above { get; set; } = 0.035f;

    public Color Color
    {
        set => builder.Color = value;
    }

    public void Shape(params ReadOnlySpan<Vector2> corners)
    {
        var first = 0;
        for (var i = 0; i < corners.Length; i++)
        {
            var position = site.At(corners[i].X, corners[i].Y);
            var at = new Vector3(position.X, CityLand.Level(position) + Above, position.Y) - site.Ground;
            var corner = builder.Vertex(at, Vector3.UnitY, position / TextureLength);
            if (i == 0)
                first = corner;
            if (i > 1)
                builder.Triangle(first, corner - 1, corner);
        }
    }

    public void Line(Vector2 from, Vector2 to, float width)
    {
        var left = StreetNet.LeftOf(Vector2.Normalize(to - from)) * (width / 2f);
        Shape(from + left, to + left, to - left, from - left);
    }

    public void Ring(Vector2 middle, float outer, float inner, int sides = 20)
    {
        for (var i = 0; i < sides; i++)
        {
            var (a, b) = (Direction(i), Direction(i + 1));
            if (inner > 0f)
                Shape(middle + a * inner, middle + a * outer, middle + b * outer, middle + b * inner);
            else
                Shape(middle, middle + a * outer, middle + b * outer);
        }

        Vector2 Direction(int side)
        {
            var (sin, cos) = MathF.SinCos(side * MathF.Tau / sides);
            return new(sin, cos);
        }
    }

    public void Finish(string name, Transform floor, float seenTo)
    {
        if (builder.TriangleCount == 0)
            return;
        var (mesh, slots) = builder.Build(name);
        var made = new SceneObject(name, floor);
        made.Transform.Position = site.Ground;
        made.AddComponent<MeshRenderer>(r =>
        {
            r.Mesh = mesh;
            r.SharedMaterials = [.. slots.Select(GroundMaterials.For)];
            r.IsStatic = true;
            r.CastsShadow = false;
            r.DetailOf = made.Transform;
            r.MaxDistance = seenTo;
        });
    }
}
