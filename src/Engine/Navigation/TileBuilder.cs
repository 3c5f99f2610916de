using System.Numerics;

namespace ZarnEngine;

/// <summary>Builds the walkable ground of a tile. Its buffers are reused, so only one thread may use it at a time.</summary>
sealed partial class TileBuilder
{
    const int Side = Heightfield.Side;
    const int Rim = Heightfield.Rim;

    /// <summary>
    /// A cell of ground that a character can stand on. For each direction, it holds the index of the neighboring cell that is one step
    /// away, or −1 if there is none.
    /// </summary>
    struct Cell
    {
        public float Height;
        public float Ceiling;
        public int Right;
        public int Far;
        public int Left;
        public int Near;
        public bool IsKept;
        public bool IsTaken;
    }

    /// <summary>Static shapes in the tile. They are gathered before another thread begins to build it.</summary>
    public readonly List<StaticShape> Pieces = [];

    readonly GroundShapes shapes = new();
    readonly Heightfield heightfield = new();
    readonly int[] firstCell = new int[Side * Side + 1];
    Cell[] cells = new Cell[Side * Side];
    int count;

    public NavigationTile Build(int x, int z, Bounds area, IGroundPlan? plan)
    {
        shapes.Begin(area);
        foreach (var piece in Pieces)
            piece.AddTo(shapes);
        Pieces.Clear();
        plan?.AddGround(shapes);
        heightfield.Fill(shapes, new(x * NavigationTile.Size, z * NavigationTile.Size));
        FindFloors();
        JoinNeighbors();
        Erode();
        return new(x, z, MergeCells());
    }

    void FindFloors()
    {
        count = 0;
        for (var column = 0; column < Side * Side; column++)
        {
            firstCell[column] = count;
            for (var index = heightfield.LowestAt(column); index >= 0; index = heightfield[index].Above)
            {
                ref readonly var span = ref heightfield[index];
                var ceiling = span.Above < 0 ? float.PositiveInfinity : heightfield[span.Above].Bottom;
                if (!span.IsFlat || ceiling - span.Top < NavigationTile.HeadRoom)
                    continue;
                if (count == cells.Length)
                    Array.Resize(ref cells, count * 2);
                cells[count++] = new()
                {
                    Height = span.Top,
                    Ceiling = ceiling,
                    Right = -1,
                    Far = -1,
                    Left = -1,
                    Near = -1,
                };
            }
        }
        firstCell[Side * Side] = count;
    }

    void JoinNeighbors()
    {
        for (var z = 0; z < Side; z++)
        for (var x = 0; x < Side; x++)
        for (var i = firstCell[z * Side + x]; i < firstCell[z * Side + x + 1]; i++)
        {
            if (x + 1 < Side && StepFrom(i, z * Side + x + 1) is >= 0 and var right)
            {
                cells[i].Right = right;
                cells[right].Left = i;
            }
            if (z + 1 < Side && StepFrom(i, (z + 1) * Side + x) is >= 0 and var far)
            {
                cells[i].Far = far;
                cells[far].Near = i;
            }
        }
    }

    int StepFrom(int cell, int column)
    {
        ref readonly var from = ref cells[cell];
        for (var i = firstCell[column]; i < firstCell[column + 1]; i++)
            if (
                MathF.Abs(cells[i].Height - from.Height) <= NavigationTile.MaxStep
                && MathF.Min(cells[i].Ceiling, from.Ceiling) - MathF.Max(cells[i].Height, from.Height) >= NavigationTile.HeadRoom
            )
                return i;
        return -1;
    }

    /// <summary>Removes a strip of two cells along walls and drops, so that characters keep their distance from them.</summary>
    void Erode()
    {
        for (var i = 0; i < count; i++)
        {
            ref var cell = ref cells[i];
            cell.IsKept =
                cell is { Right: >= 0, Far: >= 0, Left: >= 0, Near: >= 0 }
                && cells[cell.Right] is { Far: >= 0, Near: >= 0 }
                && cells[cell.Left] is { Far: >= 0, Near: >= 0 };
        }
        // The second round only marks its cells. If it removed them during the loop, their neighbors would be removed, too, and so on
        // through the whole tile.
        for (var i = 0; i < count; i++)
        {
            ref var cell = ref cells[i];
            cell.IsTaken =
                cell.IsKept && !(cells[cell.Right].IsKept && cells[cell.Left].IsKept && cells[cell.Far].IsKept && cells[cell.Near].IsKept);
        }
    }
}
