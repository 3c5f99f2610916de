using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

public sealed partial class Terrain
{
    public SceneObject Build()
    {
        var land = new SceneObject("Terrain");
        foreach (var piece in Pieces()) BuildPiece(land.Transform, piece);
        BuildHorizon(land.Transform);
        return land;
    }

    /// <summary>Cells from and to; far from roads every second corner will do.</summary>
    readonly record struct LandPiece(int FromX, int FromZ, int ToX, int ToZ, int Step);

    IEnumerable<LandPiece> Pieces()
    {
        var (countX, countZ) = (heights.GetLength(0) - 1, heights.GetLength(1) - 1);
        for (var x = 0; x < countX; x += CellsPerPiece)
            for (var z = 0; z < countZ; z += CellsPerPiece)
            {
                var (toX, toZ) = (Math.Min(x + CellsPerPiece, countX), Math.Min(z + CellsPerPiece, countZ));
                var isWhole = toX - x == CellsPerPiece && toZ - z == CellsPerPiece;
                yield return new(x, z, toX, toZ, isWhole && IsFarFromRoads(x, z, toX, toZ) ? 2 : 1);
            }
    }

    bool IsFarFromRoads(int fromX, int fromZ, int toX, int toZ)
    {
        for (var x = fromX; x <= toX; x += CellsPerPiece / 4)
            for (var z = fromZ; z <= toZ; z += CellsPerPiece / 4)
                if (Nearest(area.Min.X + x * CellSize, area.Min.Z + z * CellSize) is not null) return false;
        return true;
    }

    /// <summary>Lays the corners that won't be drawn onto the larger triangles, so that finer neighbours meet them without a gap.</summary>
    void Simplify(LandPiece piece)
    {
        for (var x = piece.FromX; x <= piece.ToX; x++)
            for (var z = piece.FromZ; z <= piece.ToZ; z++)
            {
                var (oddX, oddZ) = ((x - piece.FromX) % 2, (z - piece.FromZ) % 2);
                if (oddX + oddZ > 0) heights[x, z] = (heights[x - oddX, z - oddZ] + heights[x + oddX, z + oddZ]) / 2f;
            }
    }

    void BuildPiece(Transform parent, LandPiece land)
    {
        var (step, builder) = (land.Step, new MeshBuilder("Grass"));
        var (rows, columns) = ((land.ToX - land.FromX) / step, (land.ToZ - land.FromZ) / step + 1);
        for (var x = land.FromX; x <= land.ToX; x += step)
            for (var z = land.FromZ; z <= land.ToZ; z += step)
            {
                var at = new Vector3(area.Min.X + x * CellSize, heights[x, z], area.Min.Z + z * CellSize);
                builder.Color = Tint(at);
                builder.Vertex(at, Normal(x, z), new(at.X / TextureLength, at.Z / TextureLength));
            }
        for (var x = 0; x < rows; x++)
            for (var z = 0; z + 1 < columns; z++)
            {
                var a = x * columns + z;
                builder.Quad(a, a + 1, a + columns + 1, a + columns);
            }
        var (mesh, _) = builder.Build("Terrain");
        var piece = new SceneObject("Land", parent);
        piece.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterial, r.IsStatic, r.CastsShadow) = (mesh, GroundMaterials.For("Grass"), true, false));
        piece.AddComponent<MeshCollider>(c => c.Mesh = mesh);
        piece.SetGround(Ground.Grass);
    }

    Vector3 Normal(int x, int z)
    {
        float At(int ix, int iz) => heights[Math.Clamp(ix, 0, heights.GetLength(0) - 1), Math.Clamp(iz, 0, heights.GetLength(1) - 1)];
        return Vector3.Normalize(new(At(x - 1, z) - At(x + 1, z), 2f * CellSize, At(x, z - 1) - At(x, z + 1)));
    }
}
