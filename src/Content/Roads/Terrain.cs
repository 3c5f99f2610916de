/*
 * Computes the height of the land at a point from layered noise and the road samples nearby, and
 * turns it into grass meshes with colliders. The constructor sorts the samples into a grid of
 * search cells; afterwards the grid is only read, which lets Build ask for heights on several
 * threads at once. HeightAt, DistanceToRoad and SurfaceAt go through Nearest, which finds the
 * closest sample and how far to its side the point lies. Build first fills one height table for
 * the whole area, then cuts it into pieces that share their border heights.
 */
using System.Numerics;
using ZarnEngine;

namespace ZarnContent;

/// <summary>
/// Rolling land that makes room for roads: under a road it lies deeper, beside it it follows the road's height and goes
/// over into its own hills.
/// </summary>
public sealed class Terrain
{
    const float CellSize = 8f;
    /// <summary>How far a road bends the land, metres from its edge.</summary>
    const float Reach = 70f;
    const float DepthUnderRoad = 1.1f;
    const int CellsPerPiece = 16;
    const float SearchCell = 40f;

    readonly Bounds area;
    readonly float hilliness;
    readonly Dictionary<(int, int), List<RoadSample>> samples = [];

    /// <param name="area">Only its x and z count.</param>
    /// <param name="hilliness">Height of the hills, metres.</param>
    public Terrain(Bounds area, float hilliness, params ReadOnlySpan<RoadLine> roads)
    {
        this.area = area;
        this.hilliness = hilliness;
        foreach (var road in roads)
            foreach (var sample in road.Samples)
            {
                // Bridges leave no samples, so the land beneath is not pulled up to their deck.
                if (sample.Design.Cover == RoadCover.Bridge) continue;
                var cell = CellOf(sample.Position.X, sample.Position.Z);
                if (!samples.TryGetValue(cell, out var list)) samples[cell] = list = [];
                list.Add(sample);
            }
    }

    /// <summary>How much deeper than its surroundings the land lies, so far from a road's edge: the verge covers that.</summary>
    public static float RoomAt(float fromEdge) => DepthUnderRoad * (1f - Smooth(Math.Clamp(fromEdge / RoadBuilder.VergeWidth, 0f, 1f)));

    /// <summary>Grass is nowhere the same green: lighter, drier and darker places.</summary>
    public static Color Tint(Vector3 at)
    {
        var dry = Noise.Layers(at.X / 70f, at.Z / 70f, 4, seed: 30);
        var shade = 1f + 0.12f * Noise.Layers(at.X / 19f, at.Z / 19f, 3, seed: 31);
        return new(shade * (1f + 0.22f * dry), shade * (1f + 0.06f * dry), shade * (1f - 0.1f * dry));
    }

    public float HeightAt(float x, float z)
    {
        var own = hilliness * (Noise.Layers(x / 260f, z / 260f, 4, seed: 40) + 0.25f);
        if (Nearest(x, z) is not { } road) return own;
        var (sample, beside) = road;
        var edge = sample.Width / 2f + 1f;
        var fromEdge = MathF.Max(MathF.Abs(beside) - edge, 0f);
        var onRoad = sample.Position.Y + sample.Right.Y * Math.Clamp(beside, -edge, edge);
        // The blend starts half a verge out and is done Reach metres later, so the land close by
        // keeps the road's height, less RoomAt. A quarter of the way along, Smooth gives 0.16: the
        // hills count for 16 percent there.
        var part = Smooth(Math.Clamp((fromEdge - RoadBuilder.VergeWidth * 0.5f) / Reach, 0f, 1f));
        return float.Lerp(onRoad, own, part) - RoomAt(fromEdge);
    }

    /// <summary>Metres from the nearest road's edge; a large number where none is near.</summary>
    public float DistanceToRoad(float x, float z) => Nearest(x, z) is { } road ? MathF.Max(MathF.Abs(road.Beside) - road.Sample.Width / 2f, 0f) : Reach * 2f;

    /// <summary>What one sees beside a road: its verge near it, the land further out.</summary>
    public float SurfaceAt(in RoadSample sample, float beside, Vector3 place)
    {
        var beyond = MathF.Max(MathF.Abs(beside) - sample.Width / 2f, 0f);
        var part = Smooth(Math.Clamp(beyond / RoadBuilder.VergeWidth, 0f, 1f));
        // HeightAt sinks the land near a road, so RoomAt is added back before blending; the verge
        // would otherwise dip with it.
        return float.Lerp(sample.At(beside).Y, HeightAt(place.X, place.Z) + RoomAt(beyond), part) - 0.05f;
    }

    (RoadSample Sample, float Beside)? Nearest(float x, float z)
    {
        var (cellX, cellZ) = CellOf(x, z);
        RoadSample? best = null;
        var least = (Reach + 20f) * (Reach + 20f);
        // Two cells of 40 m each way reach at least 80 m beyond the point, wherever in its own
        // cell it lies.
        for (var dx = -2; dx <= 2; dx++)
            for (var dz = -2; dz <= 2; dz++)
            {
                if (!samples.TryGetValue((cellX + dx, cellZ + dz), out var list)) continue;
                foreach (var sample in list)
                {
                    var (ax, az) = (x - sample.Position.X, z - sample.Position.Z);
                    if (ax * ax + az * az is var distance && distance >= least) continue;
                    (least, best) = (distance, sample);
                }
            }
        if (best is not { } found) return null;
        var way = new Vector3(x - found.Position.X, 0f, z - found.Position.Z);
        // The size is the whole flat distance to the sample, not just its share across the road;
        // the sign is positive on the side that Right points to.
        return (found, MathF.CopySign(MathF.Sqrt(least), Vector3.Dot(way, found.Right)));
    }

    public SceneObject Build()
    {
        var land = new SceneObject("Terrain");
        // Cut to whole cells: an area 100 m wide gives 12 cells and leaves 4 m without land.
        var (countX, countZ) = ((int)(area.Size.X / CellSize), (int)(area.Size.Z / CellSize));
        var heights = new float[countX + 1, countZ + 1];
        Parallel.For(0, countX + 1, ix =>
        {
            for (var iz = 0; iz <= countZ; iz++) heights[ix, iz] = HeightAt(area.Min.X + ix * CellSize, area.Min.Z + iz * CellSize);
        });
        for (var x = 0; x < countX; x += CellsPerPiece)
            for (var z = 0; z < countZ; z += CellsPerPiece) BuildPiece(land.Transform, heights, x, z, Math.Min(x + CellsPerPiece, countX), Math.Min(z + CellsPerPiece, countZ));
        return land;
    }

    void BuildPiece(Transform parent, float[,] heights, int fromX, int fromZ, int toX, int toZ)
    {
        var builder = new MeshBuilder("Grass");
        var columns = toZ - fromZ + 1;
        // Both ends are included, so neighbouring pieces repeat the same row of points and meet
        // without a gap. A full piece has 17 by 17 points for its 16 by 16 cells.
        for (var x = fromX; x <= toX; x++)
            for (var z = fromZ; z <= toZ; z++)
            {
                var at = new Vector3(area.Min.X + x * CellSize, heights[x, z], area.Min.Z + z * CellSize);
                builder.Color = Tint(at);
                builder.Vertex(at, Normal(heights, x, z), new(at.X / 3f, at.Z / 3f));
            }
        for (var x = 0; x < toX - fromX; x++)
            for (var z = 0; z < toZ - fromZ; z++)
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

    /// <summary>
    /// Takes the slopes from the table of the whole area, not of one piece, so the light does not
    /// break where pieces meet. Where the land climbs 1 m per cell along x, the vector is (-2, 16,
    /// 0) before normalizing. At the outer border the clamp repeats the last height.
    /// </summary>
    static Vector3 Normal(float[,] heights, int x, int z)
    {
        float At(int ix, int iz) => heights[Math.Clamp(ix, 0, heights.GetLength(0) - 1), Math.Clamp(iz, 0, heights.GetLength(1) - 1)];
        return Vector3.Normalize(new(At(x - 1, z) - At(x + 1, z), 2f * CellSize, At(x, z - 1) - At(x, z + 1)));
    }

    /// <summary>
    /// Floor, unlike a cast, keeps the cells around zero equally wide: -10 falls in cell -1 and 10
    /// in cell 0.
    /// </summary>
    static (int, int) CellOf(float x, float z) => ((int)MathF.Floor(x / SearchCell), (int)MathF.Floor(z / SearchCell));
    static float Smooth(float t) => t * t * (3f - 2f * t);
}
