using System.Numerics;

namespace ZarnWorld;

/// <remarks>Additions to the upper floors: bays, balconies, turrets, flowers, pipes and signs.</remarks>
public static partial class TownHouses
{
    /// <param name="wall">Position of the front along z.</param>
    static void AddToFront(MeshBuilder builder, Design design, float x, float wall, int number, ShopTrade trade)
    {
        var (has, isWide) = (design.Extras, design.Windows > 2);
        var top = Ground + (design.Floors - 1) * Floor;
        builder.Slot("Paint");
        if (has.HasFlag(Extras.Pipe))
        {
            builder.Color = Iron * 1.6f;
            builder.Front(new(x - 0.12f, top / 2f, wall - 0.12f), 0.13f, top);
        }
        if (has.HasFlag(Extras.Flowers))
            AddFlowers(builder, design, x, wall, number);
        if (has.HasFlag(Extras.Bay))
            AddBay(builder, isWide ? 0f : (number % 2 * 2 - 1) * x * 0.48f, wall, design.Floors, design.Paint);
        if (has.HasFlag(Extras.Balcony))
        {
            var (at, width) = isWide ? (0f, 3.4f) : (x * 0.46f, 2.1f);
            for (var floor = 1; floor < design.Floors; floor += 1 + number % 2)
                AddBalcony(builder, at, Ground + (floor - 1) * Floor + 0.1f, wall, width, design.Paint);
        }
        if (design.GroundFloorKind is GroundFloorKind.Shop or GroundFloorKind.Awning)
            ShopFronts.HangSign(builder, trade, x - 0.3f, Ground + 0.7f, wall);
    }

    /// <summary>Adds flower boxes below two of every three windows.</summary>
    static void AddFlowers(MeshBuilder builder, Design design, float x, float wall, int number)
    {
        for (var floor = 1; floor < design.Floors; floor++)
        for (var i = 0; i < design.Windows; i++)
        {
            if ((floor * 3 + i * 2 + number) % 3 == 0)
                continue;
            builder.Color = (floor + i) % 2 == 0 ? Leaves : Cloths[(i + floor + number) % 2 * 3] * 0.95f;
            var at = (2f * i + 1f - design.Windows) * x / design.Windows;
            builder.Front(new(at, Ground + (floor - 1) * Floor + 0.72f, wall - 0.2f), 1.25f, 0.3f);
        }
    }

    /// <summary>Adds a bay window that extends over all floors above the ground floor.</summary>
    static void AddBay(MeshBuilder builder, float at, float wall, int floors, Color paint)
    {
        const float half = 1.05f;
        const float reach = 0.75f;
        var (low, high, front) = (Ground + 0.35f, Ground + (floors - 1) * Floor - 0.5f, wall - reach);
        var (left, right, middle) = (at - half, at + half, (low + high) / 2f);
        builder.Slot("Paint").Color = Color.Lerp(paint, Trim, 0.45f);
        builder.Front(new(at, middle, front), 2f * half, high - low);
        foreach (var side in (float[])[-1f, 1f])
            builder.Side(new(at + side * half, middle, wall - reach / 2f), side, reach, high - low);
        builder.Face(new(left, low, front), new(right, low, front), new(right, low - 0.3f, wall), new(left, low - 0.3f, wall));
        builder.Color = Gray;
        builder.Face(new(left, high, front), new(left, high + 0.4f, wall), new(right, high + 0.4f, wall), new(right, high, front));
        builder.Slot("Windows").Color = Color.White;
        for (var floor = 1; floor < floors; floor++)
            builder.Front(new(at, Ground + (floor - 0.5f) * Floor, front - 0.04f), 1.7f, 1.6f);
        builder.Slot("Paint");
    }

    static void AddBalcony(MeshBuilder builder, float at, float up, float wall, float width, Color paint)
    {
        const float reach = 0.95f;
        const float height = 0.95f;
        var half = width / 2f;
        builder.Slot("Paint").Color = Color.Lerp(paint, Trim, 0.6f);
        builder.Front(new(at, up + height / 2f, wall - reach), width, height);
        foreach (var side in (float[])[-1f, 1f])
            builder.Side(new(at + side * half, up + height / 2f, wall - reach / 2f), side, reach, height);
        builder.Color = Stone;
        var (left, right, edge) = (at - half, at + half, wall - reach);
        builder.Face(new(right, up, wall), new(left, up, wall), new(left, up, edge), new(right, up, edge));
        // Flower box.
        builder.Color = Leaves;
        builder.Front(new(at - half * 0.4f, up + height, wall - reach - 0.05f), half, 0.3f);
    }

    /// <summary>Adds an eight-sided turret above a street corner.</summary>
    static void AddTurret(MeshBuilder builder, Vector3 middle, float wall, Color paint, Color roof)
    {
        const float radius = 1.9f;
        const float tip = 4.2f;
        const float window = 1.6f;
        const int sides = 8;
        var (low, high) = (Ground + 0.1f, wall + 1.6f);
        for (var side = 0; side < sides; side++)
        {
            var (a, b) = (At(side, radius), At(side + 1, radius));
            builder.Slot("Paint").Color = roof;
            builder.Face(Up(At(side, radius * 1.15f), high), Up(middle, high + tip), Up(At(side + 1, radius * 1.15f), high));
            // Sides within the house need no wall.
            if (Vector3.Dot((a + b) / 2f - middle, new(-1f, 0f, -1f)) < -0.3f)
                continue;
            builder.Color = Color.Lerp(paint, Trim, 0.3f);
            builder.Face(Up(a, low), Up(a, high), Up(b, high), Up(b, low));
            builder.Color = Stone;
            builder.Face(Up(b, low), Up(middle, low - 1.2f), Up(a, low));
            builder.Slot("Windows").Color = Color.White;
            var (before, along) = ((a + b) / 2f + Vector3.Normalize((a + b) / 2f - middle) * 0.04f, (b - a) * 0.27f);
            var (from, to) = (before - along, before + along);
            for (var up = Ground + 0.9f; up + window < high; up += Floor)
                builder.Face(Up(from, up), Up(from, up + window), Up(to, up + window), Up(to, up));
        }
        builder.Slot("Paint");

        static Vector3 Up(Vector3 foot, float height) => foot with { Y = height };

        // Clockwise as seen from above, so that the faces point outward.
        Vector3 At(int side, float from)
        {
            var (sin, cos) = MathF.SinCos((side + 0.5f) * MathF.Tau / sides);
            return middle + new Vector3(-sin, 0f, -cos) * from;
        }
    }
}
