using System.Numerics;

namespace ZarnWorld;

/// <summary>The right half of the lower body: sides, ends, hood and trunk, with wheel arches and a closed underside.</summary>
public static class BodyShell
{
    public static Skin Build(CarShape shape)
    {
        var data = shape.Data;
        const int across = 6;
        const int round = 5;
        const int along = 24;
        var levels = data.Levels;
        var grid = new ShellGrid(across, round, along, levels.Height.Length);
        var front = new EndCurve(shape.HalfWidth(data.FrontEnd - data.Nose.Length), data.Nose.Length, data.Nose.Squareness, across, round);
        var rear = new EndCurve(shape.HalfWidth(data.RearEnd + data.Tail.Length), data.Tail.Length, data.Tail.Squareness, across, round);
        var girth = front.Girth[^1];
        var last = levels.Height.Length - 1;

        var skin = grid.Build(Wrap, Cap, column => column < grid.Columns / 2 ? Zone.Front : Zone.Rear, Zone.Top);
        skin.SmoothNormals(isHalf: true);
        return skin;

        (float Part, float Z) Plan(int row, int column)
        {
            var (nose, tail) = (levels.Nose[row], levels.Tail[row]);
            var ends = across + round;
            if (column <= ends)
                return (front.Points[column].Width, data.FrontEnd - nose - front.Points[column].Back);
            if (column >= grid.Columns - ends)
            {
                var point = rear.Points[grid.Columns - column];
                return (point.Width, data.RearEnd + tail + point.Back);
            }
            var t = (float)(column - ends) / (grid.Columns - 2 * ends);
            return (1f, float.Lerp(data.FrontEnd - nose - data.Nose.Length, data.RearEnd + tail + data.Tail.Length, t));
        }

        (Vector3, Vector2) Wrap(int row, int column)
        {
            var (part, z) = Plan(row, column);
            var floor = shape.FloorAt(part, z);
            var y = floor + levels.Height[row] * (shape.Top(part, z) - floor);
            var x = part * (shape.HalfWidth(z) - levels.Side[row] - shape.CornerInset(levels.Height[row], z) + part * shape.Flare(y, z));
            float around;
            if (column < grid.Columns / 2)
                around = column <= across + round ? front.Girth[column] : girth + data.FrontEnd - data.Nose.Length - z;
            else if (column >= grid.Columns - across - round)
                around = rear.Girth[grid.Columns - column];
            else
                around = rear.Girth[^1] + z - data.RearEnd - data.Tail.Length;
            return (new(x, y, z), new(around, levels.Height[row]));
        }

        (Vector3, Vector2) Cap(int i, int row)
        {
            var (sidePart, sideZ) = Plan(last, across + row);
            var (frontEdge, rearEdge) = (Plan(last, 0).Z, Plan(last, grid.Columns).Z);
            var (fromFront, fromRear) = (Plan(last, across).Z - sideZ, sideZ - Plan(last, grid.Columns - across).Z);
            // The curvature of the two ends fades toward the middle of the car.
            var bowFront = (Plan(last, i).Z - Plan(last, across).Z) * MathF.Exp(-fromFront / 0.5f);
            var bowRear = (Plan(last, grid.Columns - i).Z - Plan(last, grid.Columns - across).Z) * MathF.Exp(-fromRear / 0.5f);
            var z = Math.Clamp(sideZ + bowFront + bowRear, rearEdge, frontEdge);
            var share =
                row < grid.SideColumns / 2
                    ? front.Points[i].Width / front.Points[across].Width
                    : rear.Points[i].Width / rear.Points[across].Width;
            var part = share * sidePart;
            return (new(part * (shape.HalfWidth(z) - levels.Side[last]), shape.Top(part, z), z), new(part, z));
        }
    }

    /// <summary>Cuts out the wheel arches and closes the underside. Seen from below, the wheel wells of an axle are connected.</summary>
    public static void CutArches(Skin skin, CarShape shape)
    {
        // Between high fenders, the hood may be lower than the arches.
        const float UnderHood = 0.04f;
        bool IsWrap(SkinTriangle t) => t.Zone is (byte)Zone.Front or (byte)Zone.Rear;
        float Outside(SkinVertex v) => shape.DistanceToArch(v.Position.Y, v.Position.Z) + MathF.Max(0.25f - v.Normal.X, 0f);
        AddSpokes(skin, shape, t => IsWrap(t) && MathF.Abs(Outside(skin.Vertices[t.A])) < 0.16f);
        skin.Cut(IsWrap, Outside, t => t with { Panel = byte.MaxValue });
        var arch = skin.OpenEdges(t => t.Panel == byte.MaxValue);
        skin.Remove(t => t.Panel == byte.MaxValue);
        foreach (var (corner, _) in arch)
            SnapToArch(skin, shape, corner);
        var like = new SkinTriangle(0, 0, 0, (byte)Finish.Underbody, 0, (byte)Zone.Under);
        // Behind the rear wheels, the underside first slopes down to the level part in the middle.
        var inner = skin.Extrude(
            skin.OpenEdges(_ => true),
            v =>
                shape.CornerRise(v.Position) is > 0f and var rise
                    ? new(CarShape.LevelShare * shape.HalfWidth(v.Position.Z), v.Position.Y - rise, v.Position.Z)
                    : v.Position,
            like
        );
        skin.Extrude(inner, v => new(0f, MathF.Min(v.Position.Y, shape.Top(0f, v.Position.Z) - UnderHood), v.Position.Z), like);
        // Where the lower edge runs back on itself beside an arch, two strips overlap.
        skin.Remove(t => t.Zone == (byte)Zone.Under && skin.IsFlipped(t));
    }

    /// <summary>
    /// Adds lines that radiate from the axles. The arches get vertices where they cross these lines, which makes them round.
    /// </summary>
    static void AddSpokes(Skin skin, CarShape shape, Predicate<SkinTriangle> where)
    {
        const int Spokes = 11;
        foreach (var wheel in new[] { shape.FrontWheel, shape.RearWheel })
            for (var i = 1; i < Spokes; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.PI / Spokes);
                skin.Cut(
                    t =>
                        where(t)
                        && MathF.Abs(skin.Vertices[t.A].Position.Z - wheel.Z) < 0.8f
                        && skin.Vertices[t.A].Position.Y > wheel.Y - 0.1f,
                    v => (v.Position.Z - wheel.Z) * sin - (v.Position.Y - wheel.Y) * cos,
                    t => t
                );
            }
    }

    /// <summary>Moves a vertex of a cut onto the arch itself, since cuts are straight between the previous vertices.</summary>
    static void SnapToArch(Skin skin, CarShape shape, int corner)
    {
        var vertex = skin.Vertices[corner];
        var (p, wheel) = (vertex.Position, vertex.Position.Z > 0f ? shape.FrontWheel : shape.RearWheel);
        var distance = shape.DistanceToArch(p.Y, p.Z);
        if (MathF.Abs(distance) > 0.02f || p.Y < wheel.Y)
            return;
        var scale = shape.ArchRadius / (shape.ArchRadius + distance);
        skin.Vertices[corner] = vertex with { Position = new(p.X, wheel.Y + (p.Y - wheel.Y) * scale, wheel.Z + (p.Z - wheel.Z) * scale) };
    }
}
