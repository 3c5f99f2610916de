using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Builds a room with baked lighting: the light of its strips is calculated once and stored in the vertex colors, so it costs nothing to
/// draw.
/// </summary>
sealed class Interior
{
    /// <summary>Maximum size of the squares that walls are divided into, in meters. Small enough for smooth light gradients.</summary>
    const float Cell = 0.8f;

    /// <summary>Brightness far from all strips, before gamma encoding.</summary>
    const float MinBrightness = 0.22f;

    /// <summary>Distance at which a strip's light has dropped to half, in meters.</summary>
    const float HalfLightDistance = 2f;

    readonly List<(Vector3 From, Vector3 To)> strips = [];

    public MeshBuilder Mesh { get; } = new("Paint");

    /// <summary>Adds a glowing bar. Add all of them before the walls that they light.</summary>
    public void AddLightStrip(Vector3 from, Vector3 to, float width = 0.12f, string slot = "Glow")
    {
        strips.Add((from, to));
        var along = Vector3.Normalize(to - from);
        var other = MathF.Abs(along.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY;
        var aside = Vector3.Normalize(Vector3.Cross(other, along)) * (width / 2f);
        var over = Vector3.Normalize(Vector3.Cross(along, aside)) * (width / 2f);
        Mesh.Slot(slot).Color = Color.White;
        Span<Vector3> corners = [-aside - over, aside - over, aside + over, -aside + over];
        for (var i = 0; i < 4; i++)
            Mesh.Face(from + corners[i], from + corners[(i + 1) % 4], to + corners[(i + 1) % 4], to + corners[i]);
        Mesh.Face(from + corners[3], from + corners[2], from + corners[1], from + corners[0]);
        Mesh.Face(to + corners[0], to + corners[1], to + corners[2], to + corners[3]);
    }

    /// <summary>Adds a lit rectangle that faces along <paramref name="up"/> × <paramref name="right"/>.</summary>
    public void Panel(string slot, Color color, Vector3 corner, Vector3 right, Vector3 up)
    {
        Mesh.Slot(slot);
        var (columns, rows) = (Cells(right), Cells(up));
        var normal = Vector3.Normalize(Vector3.Cross(up, right));
        var first = 0;
        for (var row = 0; row <= rows; row++)
        for (var column = 0; column <= columns; column++)
        {
            var at = corner + right * ((float)column / columns) + up * ((float)row / rows);
            Mesh.Color = color * LightAt(at, normal);
            var vertex = Mesh.Vertex(at, normal, new(right.Length() * column / columns / 3f, up.Length() * row / rows / 3f));
            if (row == 0 && column == 0)
                first = vertex;
        }
        for (var row = 0; row < rows; row++)
        for (var column = 0; column < columns; column++)
        {
            var v = first + row * (columns + 1) + column;
            Mesh.Quad(v, v + columns + 1, v + columns + 2, v + 1);
        }

        static int Cells(Vector3 side) => Math.Max((int)MathF.Ceiling(side.Length() / Cell), 1);
    }

    /// <summary>Adds a lit box.</summary>
    public void Box(string slot, Color color, Vector3 center, Vector3 size)
    {
        Span<Vector3> edges = [size * Vector3.UnitX, size * Vector3.UnitY, size * Vector3.UnitZ];
        for (var i = 0; i < edges.Length; i++)
        {
            var (across, one, other) = (edges[i], edges[(i + 1) % 3], edges[(i + 2) % 3]);
            Panel(slot, color, center - (one + other + across) / 2f, one, other);
            Panel(slot, color, center - (one + other - across) / 2f, other, one);
        }
    }

    /// <summary>Brightness of a surface, 0 to 1.</summary>
    public float LightAt(Vector3 at, Vector3 normal)
    {
        var sum = 0f;
        foreach (var (from, to) in strips)
        {
            var along = to - from;
            var nearest = from + along * Math.Clamp(Vector3.Dot(at - from, along) / along.LengthSquared(), 0f, 1f);
            var offset = nearest - at;
            var distance = offset.Length();
            var slant = distance < 0.01f ? 1f : 0.45f + 0.55f * MathF.Max(Vector3.Dot(normal, offset) / distance, 0f);
            sum += slant / (1f + distance * distance / (HalfLightDistance * HalfLightDistance));
        }
        // Colors are gamma-encoded: the square root approximates that.
        return MathF.Sqrt(MinBrightness + (1f - MinBrightness) * (1f - MathF.Exp(-1.3f * sum)));
    }

    /// <summary>
    /// Creates the object that shows the room. It casts no shadows. Otherwise, the walls and the ceiling would keep out all sunlight.
    /// </summary>
    public SceneObject Finish(string name, Transform? parent)
    {
        var (mesh, slots) = Mesh.Build(name);
        var room = new SceneObject(name, parent);
        room.AddComponent<MeshRenderer>(r =>
        {
            r.Mesh = mesh;
            r.SharedMaterials = [.. slots.Select(SceneryMaterials.For)];
            r.CastsShadow = false;
            r.IsStatic = true;
        });
        return room;
    }

    /// <summary>Adds a polished floor at height 0. With <see cref="Camera.MirrorFloor"/> at 0, it reflects the room.</summary>
    public void Floor(Transform parent, Vector2 size, Color color)
    {
        var ground = new Interior();
        ground.strips.AddRange(strips);
        ground.Panel("Polished", color, new(-size.X / 2f, 0f, -size.Y / 2f), new(size.X, 0f, 0f), new(0f, 0f, size.Y));
        var floor = ground.Finish("Floor", parent);
        floor.AddComponent<BoxCollider>(b => (b.Center, b.Size) = (new(0f, -0.5f, 0f), new(size.X, 1f, size.Y)));
        floor.SetGround(Ground.Concrete);
    }
}
