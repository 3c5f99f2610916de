using System.Numerics;

namespace ZarnWorld;

public sealed partial class Terrain
{
    /// <summary>
    /// Number of tiles along each side of a piece. Smaller pieces could be culled more precisely, but would need more draw calls.
    /// </summary>
    const int TilesPerPiece = 2;

    public SceneObject Build()
    {
        var land = new SceneObject("Terrain");
        for (var x = 0; x < grid.TilesX; x += TilesPerPiece)
        for (var z = 0; z < grid.TilesZ; z += TilesPerPiece)
            BuildPiece(land.Transform, x, z);
        BuildHorizon(land.Transform);
        return land;
    }

    void BuildPiece(Transform parent, int tileX, int tileZ)
    {
        var builder = new MeshBuilder(Slot);
        var vertices = new Dictionary<LandGrid.Corner, int>();
        for (var x = tileX; x < Math.Min(tileX + TilesPerPiece, grid.TilesX); x++)
        for (var z = tileZ; z < Math.Min(tileZ + TilesPerPiece, grid.TilesZ); z++)
            foreach (var (a, b, c) in grid.Tile(x, z))
                builder.Triangle(Vertex(a), Vertex(b), Vertex(c));
        Lay("Land", parent, builder);

        int Vertex(LandGrid.Corner corner)
        {
            if (vertices.TryGetValue(corner, out var vertex))
                return vertex;
            var at = PositionOf(corner.X, corner.Z);
            var normal = Normal(corner.X, corner.Z);
            builder.Color = ColorAt(at, normal);
            return vertices[corner] = builder.Vertex(at, normal, new(at.X / TextureLength, at.Z / TextureLength));
        }
    }

    /// <summary>Material slot of the landscape's own kind of ground.</summary>
    internal string Slot =>
        landscape.Cover switch
        {
            Ground.Grass or Ground.Dirt => "Land",
            Ground.Concrete => "Paved land",
            _ => "Bare land",
        };

    internal bool IsOwn(Ground ground) => ground == landscape.Cover;

    /// <summary>Color of the ground, or of the rock below it where it's steep.</summary>
    internal Color ColorAt(Vector3 at, Vector3 normal)
    {
        const float steepFrom = 0.93f;
        const float steepTo = 0.8f;
        var color = landscape.ColorAt?.Invoke(at.X, at.Z) ?? landscape.Color;
        if (SteepColorAt(at.Y) is { } steep)
            color = Color.Lerp(color, steep, Math.Clamp((steepFrom - normal.Y) / (steepFrom - steepTo), 0f, 1f));
        var tint = Tint(at);
        return Color.Lerp(new(color.R * tint.R, color.G * tint.G, color.B * tint.B), Snow, SnowAt(at));
    }

    Color? SteepColorAt(float height)
    {
        if (landscape.Layers is not { Length: > 0 } layers)
            return landscape.SteepColor;
        var layer = Math.Clamp(height / landscape.LayerHeight, 0f, layers.Length - 1f);
        return Color.Lerp(layers[(int)layer], layers[Math.Min((int)layer + 1, layers.Length - 1)], layer - (int)layer);
    }

    /// <summary>How much of the ground is white, 0 to 1. Snow begins in patches.</summary>
    internal float SnowAt(Vector3 at, float beyond = 0f)
    {
        const float patches = 9f;
        const float perMeterBeyond = 0.16f;
        const float overMeters = 8f;
        if (float.IsPositiveInfinity(landscape.SnowLine))
            return 0f;
        var above = at.Y - landscape.SnowLine - beyond * perMeterBeyond + patches * Noise.Layers(at.X / 45f, at.Z / 45f, 2, seed: 44);
        return Math.Clamp(above / overMeters, 0f, 1f);
    }

    /// <summary>Adds a piece of land with its collider.</summary>
    void Lay(string name, Transform parent, MeshBuilder builder)
    {
        var mesh = builder.Build(name).Mesh;
        var piece = new SceneObject(name, parent);
        piece.AddComponent<MeshRenderer>(r =>
        {
            r.Mesh = mesh;
            r.SharedMaterial = GroundMaterials.For(Slot);
            r.IsStatic = true;
            r.CastsShadow = false;
        });
        piece.AddComponent<MeshCollider>(c => c.Mesh = mesh);
        piece.SetGround(landscape.Cover);
    }

    Vector3 PositionOf(int x, int z) => new(area.Min.X + x * cellSize.X, heights[x, z], area.Min.Z + z * cellSize.Y);

    Vector3 Normal(int x, int z)
    {
        float At(int ix, int iz) => heights[Math.Clamp(ix, 0, heights.GetLength(0) - 1), Math.Clamp(iz, 0, heights.GetLength(1) - 1)];
        return Vector3.Normalize(
            new((At(x - 1, z) - At(x + 1, z)) / (2f * cellSize.X), 1f, (At(x, z - 1) - At(x, z + 1)) / (2f * cellSize.Y))
        );
    }
}
