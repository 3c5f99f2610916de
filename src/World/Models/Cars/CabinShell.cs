using System.Numerics;

namespace ZarnWorld;

/// <summary>The right half of the cabin: windows, pillars and roof on top of the lower body.</summary>
public static class CabinShell
{
    /// <summary>
    /// Rows of vertices from the waist up to the roof. Each has its share of the height, of the inward lean, and of the roof's rounded
    /// edge.
    /// </summary>
    static readonly (float Height, float Lean, float Edge)[] Levels =
    [
        (0f, 0f, 0f),
        (0.28f, 0.28f, 0f),
        (0.58f, 0.58f, 0f),
        (0.86f, 0.86f, 0f),
        (0.95f, 0.96f, 0.15f),
        (0.985f, 1f, 0.45f),
        (1f, 1f, 1f),
    ];

    /// <summary>How deep the cabin reaches into the body, in meters, so that no light shines through the joint.</summary>
    const float SinkDepth = 0.012f;

    public static Skin Build(CarShape shape, CabinData cabin)
    {
        const int across = 4;
        const int round = 3;
        const int along = 7;
        var grid = new ShellGrid(across, round, along, Levels.Length);
        var roof = new Profile(cabin.Roof);
        var front = new EndCurve(shape.HalfWidth(cabin.Screen[0]) - cabin.Inset, cabin.Front.Length, cabin.Front.Squareness, across, round);
        var rear = new EndCurve(shape.HalfWidth(cabin.Back[0]) - cabin.Inset, cabin.Rear.Length, cabin.Rear.Squareness, across, round);
        var ends = across + round;
        // The cabin has to stand on top of the body, never beside it.
        var bodyEdge = shape.Data.Levels.Side[^1];
        var inset = MathF.Max(cabin.Inset, bodyEdge + 0.006f);
        var skin = grid.Build(Wrap, Cap, _ => Zone.Cabin, Zone.Roof);
        skin.SmoothNormals(isHalf: true);
        return skin;

        (float Part, float Z) Plan(int row, int column)
        {
            var (_, rise, edge) = Levels[row];
            var bulge = MathF.Sin(rise * MathF.PI);
            // The rounded corners get shorter toward the roof, so that the pillars lean in smoothly.
            var frontZ = float.Lerp(cabin.Screen[0], cabin.Screen[1], rise) + bulge * cabin.ScreenBulge - edge * cabin.Edge;
            var rearZ = float.Lerp(cabin.Back[0], cabin.Back[1], rise) - bulge * cabin.BackBulge + edge * cabin.Edge;
            var shorter = MathF.Min(1f - 0.45f * rise, 0.8f * (frontZ - rearZ) / (cabin.Front.Length + cabin.Rear.Length));
            if (column <= ends)
                return (front.Points[column].Width, frontZ - front.Points[column].Back * shorter);
            if (column >= grid.Columns - ends)
                return (rear.Points[grid.Columns - column].Width, rearZ + rear.Points[grid.Columns - column].Back * shorter);
            var t = (float)(column - ends) / (grid.Columns - 2 * ends);
            return (1f, float.Lerp(frontZ - cabin.Front.Length * shorter, rearZ + cabin.Rear.Length * shorter, t));
        }

        float HalfWidth(float z, float rise, float edge) => shape.HalfWidth(z) - inset - cabin.Lean * rise - edge * cabin.Edge;

        (Vector3, Vector2) Wrap(int level, int column)
        {
            var (height, rise, edge) = Levels[level];
            var (part, z) = Plan(level, column);
            var (footPart, footZ) = Plan(0, column);
            var foot = shape.Top(footPart * HalfWidth(footZ, 0f, 0f) / (shape.HalfWidth(footZ) - bodyEdge), footZ) - SinkDepth;
            var roofEdge = roof[Plan(Levels.Length - 1, column).Z] - Drop(part);
            var position = new Vector3(part * HalfWidth(z, rise, edge), float.Lerp(foot, roofEdge, height), z);
            return (position, new(PlaceAlong(column), height));
        }

        // Returns 0 to 1 along half the windshield, 1 to 2 along the side, 2 to 3 along half the rear window.
        float PlaceAlong(int column)
        {
            if (column < across)
                return (float)column / across;
            if (column > grid.Columns - across)
                return 3f - (float)(grid.Columns - column) / across;
            var (from, to, here) = (Plan(0, across).Z, Plan(0, grid.Columns - across).Z, Plan(0, column).Z);
            return 1f + (from - here) / (from - to);
        }

        (Vector3, Vector2) Cap(int i, int row)
        {
            var last = Levels.Length - 1;
            var (sidePart, sideZ) = Plan(last, across + row);
            var (fromFront, fromRear) = (Plan(last, across).Z - sideZ, sideZ - Plan(last, grid.Columns - across).Z);
            var reach = MathF.Max(0.15f * (fromFront + fromRear), 0.05f);
            var z =
                sideZ
                + (Plan(last, i).Z - Plan(last, across).Z) * MathF.Exp(-fromFront / reach)
                + (Plan(last, grid.Columns - i).Z - Plan(last, grid.Columns - across).Z) * MathF.Exp(-fromRear / reach);
            var share =
                row < grid.SideColumns / 2
                    ? front.Points[i].Width / front.Points[across].Width
                    : rear.Points[i].Width / rear.Points[across].Width;
            var part = share * sidePart;
            return (new(part * HalfWidth(z, 1f, 1f), roof[z] - Drop(part), z), new(part, z));
        }

        static float Drop(float part) => 0.035f * part * part;
    }

    /// <summary>Returns the footprint of the cabin as (x, z), from the middle of the front to the middle of the rear.</summary>
    public static Vector2[] Foot(Skin cabin) =>
        [.. cabin.Vertices.TakeWhile(v => v.Chart.Y == 0f).Select(v => new Vector2(v.Position.X, v.Position.Z))];
}
