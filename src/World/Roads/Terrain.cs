using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Rolling land that makes room for roads. It's lowered below a road, follows the road's height beside it, and blends into its own hills
/// farther out.
/// </summary>
public sealed partial class Terrain
{
    const float WantedCellSize = 8f;

    /// <summary>Distance, in meters, up to which a search is sure to find a road.</summary>
    const float SearchDistance = 70f;

    const float DepthUnderRoad = 1.1f;
    const float SearchCell = 40f;

    /// <summary>Length of one repetition of the ground's texture, in meters.</summary>
    const float TextureLength = 3.5f;

    internal static readonly Color Snow = new(0.93f, 0.95f, 0.99f);

    readonly Bounds area;
    readonly Landscape landscape;
    readonly IReadOnlyList<Bounds> plots;
    readonly Dictionary<(int, int), List<RoadSample>> samples = [];
    readonly List<RoadSample> bridges = [];

    /// <summary>Heights at the corners of the land's cells.</summary>
    readonly float[,] heights;

    readonly Vector2 cellSize;
    readonly LandGrid grid;

    /// <param name="area">Extent of the land. Only x and z count.</param>
    /// <param name="hilliness">Height of the hills, in meters.</param>
    public Terrain(Bounds area, float hilliness, params ReadOnlySpan<RoadLine> roads)
        : this(area, hilliness, [], roads) { }

    /// <param name="plots">Flat plots for buildings. Each is at the height of its center.</param>
    public Terrain(Bounds area, float hilliness, IReadOnlyList<Bounds> plots, params ReadOnlySpan<RoadLine> roads)
        : this(area, new Landscape { Hilliness = hilliness }, plots, roads) { }

    /// <inheritdoc cref="Terrain(Bounds, float, IReadOnlyList{Bounds}, ReadOnlySpan{RoadLine})"/>
    public Terrain(Bounds area, Landscape landscape, IReadOnlyList<Bounds> plots, params ReadOnlySpan<RoadLine> roads)
    {
        this.area = area;
        this.plots = plots;
        this.landscape = landscape;
        foreach (var road in roads)
        foreach (var sample in road.Samples)
        {
            if (sample.Design.Cover == RoadCover.Bridge)
            {
                bridges.Add(sample);
                continue;
            }
            var cell = CellOf(sample.Position.X, sample.Position.Z);
            if (!samples.TryGetValue(cell, out var list))
                samples[cell] = list = [];
            list.Add(sample);
        }
        var (cellsX, cellsZ) = (CellsAlong(area.Size.X), CellsAlong(area.Size.Z));
        cellSize = new(area.Size.X / cellsX, area.Size.Z / cellsZ);
        heights = new float[cellsX + 1, cellsZ + 1];
        var tolerances = new float[cellsX + 1, cellsZ + 1];
        Parallel.For(0, cellsX + 1, ix =>
        {
            for (var iz = 0; iz <= cellsZ; iz++)
            {
                var (x, z) = (area.Min.X + ix * cellSize.X, area.Min.Z + iz * cellSize.Y);
                var road = Nearest(x, z);
                heights[ix, iz] = BelowBridges(x, z, DesiredHeightAt(x, z, road));
                tolerances[ix, iz] = ToleranceAt(x, z, BesideEdge(road));
            }
        });
        grid = new(heights, tolerances);

        static int CellsAlong(float length) =>
            LandGrid.CellsPerTile * Math.Max((int)MathF.Round(length / (WantedCellSize * LandGrid.CellsPerTile)), 1);
    }

    /// <summary>
    /// Returns a tint that gives the ground lighter, drier, and darker patches. Vertex colors can't exceed 1, so the average is lower,
    /// which leaves room for the lighter patches.
    /// </summary>
    public static Color Tint(Vector3 at)
    {
        var dry = Noise.Layers(at.X / 70f, at.Z / 70f, 4, seed: 30);
        var shade = 0.82f + 0.1f * Noise.Layers(at.X / 19f, at.Z / 19f, 3, seed: 31);
        return new(shade * (1f + 0.2f * dry), shade * (1f + 0.05f * dry), shade * (1f - 0.12f * dry));
    }

    /// <summary>Color of the grass at a place, for the blades that grow there.</summary>
    public static Color GrassAt(Vector3 at)
    {
        var tint = Tint(at);
        return new(GroundMaterials.Grass.R * tint.R, GroundMaterials.Grass.G * tint.G, GroundMaterials.Grass.B * tint.B);
    }

    /// <summary>Height of the land's surface and collider, without the roads and their verges.</summary>
    public float HeightAt(float x, float z)
    {
        var (cellX, cellZ) = ((x - area.Min.X) / cellSize.X, (z - area.Min.Z) / cellSize.Y);
        var (ix, iz) = (Math.Clamp((int)cellX, 0, heights.GetLength(0) - 2), Math.Clamp((int)cellZ, 0, heights.GetLength(1) - 2));
        var (u, v) = (cellX - ix, cellZ - iz);
        var (near, far, left, right) = (heights[ix, iz], heights[ix + 1, iz + 1], heights[ix, iz + 1], heights[ix + 1, iz]);
        if (LandGrid.HasRisingDiagonal(ix, iz))
            return v > u ? near + v * (left - near) + u * (far - left) : near + u * (right - near) + v * (far - right);
        return u + v < 1f ? near + u * (right - near) + v * (left - near) : far + (1f - u) * (left - far) + (1f - v) * (right - far);
    }

    /// <summary>Height of the land as it would be without roads.</summary>
    float Hills(float x, float z)
    {
        const float slopeAround = 45f;
        var height = landscape.Shape?.Invoke(x, z) ?? 0f;
        if (landscape.Hilliness > 0f)
            height += landscape.Hilliness * (Noise.Layers(x / 260f, z / 260f, 4, seed: 40) + 0.25f);
        foreach (var plot in plots)
        {
            var (beyondX, beyondZ) = (
                MathF.Max(MathF.Abs(x - plot.Center.X) - plot.Extents.X, 0f),
                MathF.Max(MathF.Abs(z - plot.Center.Z) - plot.Extents.Z, 0f)
            );
            height = float.Lerp(
                plot.Center.Y,
                height,
                Smooth(Math.Clamp(MathF.Sqrt(beyondX * beyondX + beyondZ * beyondZ) / slopeAround, 0f, 1f))
            );
        }
        return height;
    }

    /// <summary>Lowers the land where it would reach up to a bridge.</summary>
    float BelowBridges(float x, float z, float height)
    {
        const float room = 1.6f;
        const float beside = 7f;
        foreach (var sample in bridges)
            if (Vector2.Distance(new(x, z), new(sample.Position.X, sample.Position.Z)) < sample.Width / 2f + beside)
                height = MathF.Min(height, sample.Position.Y - room);
        return height;
    }

    float DesiredHeightAt(float x, float z, (RoadSample Sample, float Beside)? road)
    {
        var own = Hills(x, z);
        if (road is not var (sample, beside))
            return own;
        var edge = sample.Width / 2f + 1f;
        var fromEdge = MathF.Max(MathF.Abs(beside) - edge, 0f);
        var onRoad = sample.Position.Y + sample.Right.Y * Math.Clamp(beside, -edge, edge);
        var part = Smooth(Math.Clamp((fromEdge - RoadBuilder.VergeWidth * 0.5f) / landscape.RoadReach, 0f, 1f));
        return float.Lerp(onRoad, own, part) - DepthAt(fromEdge);
    }

    /// <summary>
    /// How far the land may deviate from its design to save triangles, in meters: hardly at all on plots, and only a little near roads.
    /// </summary>
    float ToleranceAt(float x, float z, float fromRoad)
    {
        const float atRoad = 0.15f;
        const float perMeter = 0.02f;
        const float onPlot = 0.005f;
        const float maxTolerance = 2f;
        if (landscape.Precision is { } precision)
            return precision(x, z);
        foreach (var plot in plots)
            if (MathF.Abs(x - plot.Center.X) <= plot.Extents.X && MathF.Abs(z - plot.Center.Z) <= plot.Extents.Z)
                return onPlot;
        return MathF.Min(atRoad + perMeter * MathF.Max(fromRoad - RoadBuilder.VergeWidth, 0f), maxTolerance);
    }

    /// <summary>Whether plants at a place would grow through a bridge.</summary>
    public bool IsUnderBridge(float x, float z)
    {
        const float crown = 5f;
        foreach (var sample in bridges)
            if (
                Vector2.DistanceSquared(new(x, z), new(sample.Position.X, sample.Position.Z))
                < (sample.Width / 2f + crown) * (sample.Width / 2f + crown)
            )
                return true;
        return false;
    }

    /// <summary>Distance to the nearest road's edge, in meters. A large number if no road is near.</summary>
    public float DistanceToRoad(float x, float z) => BesideEdge(Nearest(x, z));

    static float BesideEdge((RoadSample Sample, float Beside)? road) =>
        road is var (sample, beside) ? MathF.Max(MathF.Abs(beside) - sample.Width / 2f, 0f) : SearchDistance * 2f;

    (RoadSample Sample, float Beside)? Nearest(float x, float z)
    {
        var (cellX, cellZ) = CellOf(x, z);
        RoadSample? best = null;
        var minDistanceSquared = (SearchDistance + 20f) * (SearchDistance + 20f);
        for (var dx = -2; dx <= 2; dx++)
        for (var dz = -2; dz <= 2; dz++)
        {
            if (!samples.TryGetValue((cellX + dx, cellZ + dz), out var list))
                continue;
            foreach (var sample in list)
            {
                var (ax, az) = (x - sample.Position.X, z - sample.Position.Z);
                if (ax * ax + az * az is var distance && distance >= minDistanceSquared)
                    continue;
                minDistanceSquared = distance;
                best = sample;
            }
        }
        if (best is not { } found)
            return null;
        var offset = new Vector3(x - found.Position.X, 0f, z - found.Position.Z);
        return (found, MathF.CopySign(MathF.Sqrt(minDistanceSquared), Vector3.Dot(offset, found.Right)));
    }

    static (int, int) CellOf(float x, float z) => ((int)MathF.Floor(x / SearchCell), (int)MathF.Floor(z / SearchCell));

    static float Smooth(float t) => t * t * (3f - 2f * t);
}
