namespace ZarnWorld;

/// <summary>
/// Simplifies a grid of heights to as few triangles as possible: right triangles are halved until all heights lie within their tolerances.
/// Neighbors always share whole edges, so there are no cracks.
/// </summary>
sealed class LandGrid
{
    /// <summary>Length of the shorter sides of the largest triangles, in grid cells. A power of two.</summary>
    public const int CellsPerTile = 16;

    const int MaxHalvings = 8;

    public readonly record struct Corner(int X, int Z)
    {
        public static Corner Between(Corner a, Corner b) => new((a.X + b.X) / 2, (a.Z + b.Z) / 2);
    }

    /// <summary>The right angle is at <paramref name="C"/>. Seen from above, the corners run clockwise.</summary>
    public readonly record struct Triangle(Corner A, Corner B, Corner C)
    {
        public Corner Middle => Corner.Between(A, B);
        public (Triangle, Triangle) Halves => (new(C, A, Middle), new(B, C, Middle));
    }

    readonly float[,] heights;
    readonly float[,] tolerances;
    readonly bool[,] isUsed;

    /// <param name="heights">
    /// Both sizes must be a multiple of <see cref="CellsPerTile"/>, plus one. Heights that aren't a triangle's corner are moved onto the
    /// triangles.
    /// </param>
    /// <param name="tolerances">Maximum distance that each height may be moved, in meters.</param>
    public LandGrid(float[,] heights, float[,] tolerances)
    {
        this.heights = heights;
        this.tolerances = tolerances;
        isUsed = new bool[heights.GetLength(0), heights.GetLength(1)];
        for (var x = 0; x < heights.GetLength(0); x += CellsPerTile)
        for (var z = 0; z < heights.GetLength(1); z += CellsPerTile)
            isUsed[x, z] = true;
        // Bottom up: a triangle can only be halved if its parent is halved, too.
        var roots = Enumerable.Range(0, TilesX * TilesZ).SelectMany(tile => Roots(tile % TilesX, tile / TilesX)).ToArray();
        for (var halvings = MaxHalvings - 1; halvings >= 0; halvings--)
            foreach (var root in roots)
                Subdivide(root, halvings, isSmallest: halvings == MaxHalvings - 1);
        foreach (var triangle in roots.SelectMany(root => Leaves(root)))
            Flatten(triangle);
    }

    public int TilesX => (heights.GetLength(0) - 1) / CellsPerTile;
    public int TilesZ => (heights.GetLength(1) - 1) / CellsPerTile;

    public bool IsUsed(int x, int z) => isUsed[x, z];

    public IEnumerable<Triangle> Tile(int tileX, int tileZ) => Roots(tileX, tileZ).SelectMany(root => Leaves(root));

    /// <summary>
    /// Whether the diagonal between a cell's two smallest triangles runs from the corner with the lowest x and z to the one with the
    /// highest.
    /// </summary>
    public static bool HasRisingDiagonal(int x, int z) => (x + z) % 2 == 0;

    static Triangle[] Roots(int tileX, int tileZ)
    {
        Corner near = new(tileX * CellsPerTile, tileZ * CellsPerTile);
        Corner far = new(near.X + CellsPerTile, near.Z + CellsPerTile);
        return [new(far, near, new(near.X, far.Z)), new(near, far, new(far.X, near.Z))];
    }

    void Subdivide(Triangle triangle, int halvings, bool isSmallest)
    {
        var (left, right) = triangle.Halves;
        if (halvings > 0)
        {
            Subdivide(left, halvings - 1, isSmallest);
            Subdivide(right, halvings - 1, isSmallest);
            return;
        }
        var (middle, isHalfUsed) = (triangle.Middle, !isSmallest && (IsUsed(left.Middle) || IsUsed(right.Middle)));
        if (!IsUsed(middle) && (isHalfUsed || !Fits(triangle)))
            isUsed[middle.X, middle.Z] = true;
    }

    bool IsUsed(Corner corner) => isUsed[corner.X, corner.Z];

    IEnumerable<Triangle> Leaves(Triangle triangle, int halvings = 0)
    {
        if (halvings == MaxHalvings || !IsUsed(triangle.Middle))
            return [triangle];
        var (left, right) = triangle.Halves;
        return Leaves(left, halvings + 1).Concat(Leaves(right, halvings + 1));
    }

    bool Fits(Triangle triangle)
    {
        foreach (var (x, z, height) in Surface(triangle))
            if (MathF.Abs(height - heights[x, z]) > tolerances[x, z])
                return false;
        return true;
    }

    void Flatten(Triangle triangle)
    {
        foreach (var (x, z, height) in Surface(triangle))
            heights[x, z] = height;
    }

    /// <summary>The triangle's height at all grid points that it covers.</summary>
    IEnumerable<(int X, int Z, float Height)> Surface(Triangle triangle)
    {
        var (a, b, c) = triangle;
        var (heightA, heightB, heightC) = (heights[a.X, a.Z], heights[b.X, b.Z], heights[c.X, c.Z]);
        var (fromX, toX) = (Math.Min(a.X, Math.Min(b.X, c.X)), Math.Max(a.X, Math.Max(b.X, c.X)));
        var (fromZ, toZ) = (Math.Min(a.Z, Math.Min(b.Z, c.Z)), Math.Max(a.Z, Math.Max(b.Z, c.Z)));
        var area = Cross(a, b, c.X, c.Z);
        for (var x = fromX; x <= toX; x++)
        for (var z = fromZ; z <= toZ; z++)
        {
            var (partA, partB) = ((float)Cross(b, c, x, z) / area, (float)Cross(c, a, x, z) / area);
            var partC = 1f - partA - partB;
            if (partA >= 0f && partB >= 0f && partC >= 0f)
                yield return (x, z, heightA * partA + heightB * partB + heightC * partC);
        }

        static int Cross(Corner from, Corner to, int x, int z) => (to.X - from.X) * (z - from.Z) - (to.Z - from.Z) * (x - from.X);
    }
}
