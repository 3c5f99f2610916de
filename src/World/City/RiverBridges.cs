using System.Numerics;

namespace ZarnWorld;

/// <summary>Four bridges over the river, each easy to recognize: stone arches, a steel arch, cables from two towers, and a truss.</summary>
static class RiverBridges
{
    const float Span = CityMap.RiverWidth - 17f;
    const float Water = CityLand.Sea - CityLand.Quay;
    static readonly Color Stone = new(0.74f, 0.69f, 0.6f);
    static readonly Color Green = new(0.22f, 0.46f, 0.42f);
    static readonly Color Red = new(0.72f, 0.2f, 0.14f);
    static readonly Color Rust = new(0.46f, 0.36f, 0.32f);
    static readonly Color Cable = new(0.8f, 0.8f, 0.78f);

    public static void Build(Transform root)
    {
        var shapes = (Action<MeshBuilder, float>[])[Arches, Bow, Towers, Truss];
        foreach (var (row, number) in CityStreets.BridgeRows.Select(static (row, number) => (row, number)))
        {
            var (from, to) = (CityMap.Corner(CityMap.RiverColumn, row), CityMap.Corner(CityMap.RiverColumn + 1, row));
            var (middle, offset) = ((from + to) / 2f, to - from);
            var street = CityPlan.Streets.Streets.First(street => street.IsBridge && Near(street, from, to));
            var builder = new MeshBuilder("Paint");
            shapes[number](builder, street.Kind.ToFronts + 0.9f);
            SceneryModel.From("Bridge", builder).Place(root, CityLand.On(middle), MathF.Atan2(offset.X, offset.Y) * 180f / MathF.PI);
        }

        static bool Near(Street street, Vector2 from, Vector2 to)
        {
            var nodes = CityPlan.Streets.Nodes;
            return Vector2.Distance((nodes[street.From] + nodes[street.To]) / 2f, (from + to) / 2f) < 5f;
        }
    }

    /// <summary>Adds stone arches. Like all bridges, they run along z, from quay to quay.</summary>
    /// <param name="side">Distance from the center line to just outside the railings, in meters.</param>
    static void Arches(MeshBuilder builder, float side)
    {
        const int arches = 4;
        const int steps = 8;
        const float width = Span / arches;
        const float pier = 2.6f;
        const float deck = -0.6f;
        for (var arch = 0; arch < arches; arch++)
        {
            var from = -Span / 2f + arch * width;
            foreach (var x in (float[])[-side, side])
                for (var i = 0; i < steps; i++)
                {
                    var (a, b) = (At(i), At(i + 1));
                    builder.Color = Stone * (0.9f + 0.06f * (i % 2));
                    Vector3 low = new(x, a.Up, a.Z);
                    Vector3 next = new(x, b.Up, b.Z);
                    Vector3 top = new(x, deck, b.Z);
                    Vector3 first = new(x, deck, a.Z);
                    if (x < 0f)
                        builder.Face(first, low, next, top);
                    else
                        builder.Face(top, next, low, first);
                }
            builder.Color = Stone * 0.85f;
            if (arch > 0)
                builder.Block(new(0f, (Water + deck) / 2f - 1f, from), new(2f * side + 1.4f, deck - Water + 2f, pier));
            foreach (var x in (float[])[-side, side])
            {
                builder.Color = Stone;
                builder.Block(new(x, 0.9f, from + 0.8f), new(1f, 3f, 1f));
                builder.Slot("Lamp").Color = Color.White;
                builder.Box(new(x, 2.9f, from + 0.8f), new(0.6f, 0.9f, 0.6f));
                builder.Slot("Paint");
            }

            (float Z, float Up) At(int step)
            {
                var part = step / (float)steps;
                return (
                    from + pier / 2f + part * (width - pier),
                    Water + 0.3f + (deck - Water - 0.9f) * MathF.Sqrt(MathF.Max(1f - MathF.Pow(2f * part - 1f, 2f), 0f))
                );
            }
        }
    }

    static void Bow(MeshBuilder builder, float side)
    {
        const int steps = 12;
        const float rise = 15f;
        builder.Color = Green;
        foreach (var x in (float[])[-side, side])
            for (var i = 0; i < steps; i++)
            {
                var (a, b) = (At(x, i), At(x, i + 1));
                builder.Rod(a, b, 0.55f, 0.55f);
                if (i > 0)
                    builder.Rod(a with { Y = -0.5f }, a, 0.09f, 0.09f);
            }
        for (var i = 3; i <= steps - 3; i += 2)
            builder.Rod(At(-side, i), At(side, i), 0.3f, 0.3f);

        static Vector3 At(float x, int step)
        {
            var part = step / (float)steps * 2f - 1f;
            return new(x, rise * (1f - part * part) - 0.5f, part * Span / 2f);
        }
    }

    static void Towers(MeshBuilder builder, float side)
    {
        const float height = 26f;
        const float at = 26f;
        const int hangers = 10;
        foreach (var z in (float[])[-at, at])
        {
            builder.Color = Red;
            foreach (var x in (float[])[-side, side])
                builder.Block(new(x, (height + Water) / 2f - 1f, z), new(1.3f, height - Water + 2f, 1.8f));
            foreach (var up in (float[])[8.5f, 17f, height - 0.8f])
                builder.Box(new(0f, up, z), new(2f * side, 1.1f, 1.2f));
            builder.Slot("Neon red").Color = Color.White;
            foreach (var x in (float[])[-side, side])
                builder.Box(new(x, height + 0.4f, z), new(0.5f, 0.5f, 0.5f));
            builder.Slot("Paint");
        }
        builder.Color = Cable;
        foreach (var x in (float[])[-side, side])
        {
            for (var i = 0; i < hangers; i++)
            {
                var (a, b) = (Hang(x, i), Hang(x, i + 1));
                builder.Rod(a, b, 0.16f, 0.16f);
                if (i > 0)
                    builder.Rod(a with { Y = 0.6f }, a, 0.06f, 0.06f);
            }
            foreach (var end in (float[])[-1f, 1f])
                builder.Rod(new(x, height, end * at), new(x, 0.6f, end * Span * 0.5f), 0.16f, 0.16f);
        }

        static Vector3 Hang(float x, int step)
        {
            var part = step / (float)hangers * 2f - 1f;
            return new(x, 3f + (height - 3f) * part * part, part * at);
        }
    }

    static void Truss(MeshBuilder builder, float side)
    {
        const int panels = 9;
        const float height = 7.4f;
        const float half = Span / 2f - 2f;
        builder.Color = Rust;
        foreach (var x in (float[])[-side, side])
        {
            builder.Rod(new(x, height, -half + 6f), new(x, height, half - 6f), 0.3f, 0.3f);
            for (var i = 0; i < panels; i++)
            {
                var (a, b) = (-half + 2f * half * i / panels, -half + 2f * half * (i + 1f) / panels);
                var (low, high) = i % 2 == 0 ? (a, b) : (b, a);
                builder.Rod(new(x, 0f, low), new(x, height, Math.Clamp(high, -half + 6f, half - 6f)), 0.24f, 0.24f);
            }
        }
        for (var i = 1; i < panels; i += 2)
        {
            var z = -half + 2f * half * i / panels;
            builder.Rod(new(-side, height, z), new(side, height, z), 0.2f, 0.2f);
        }
    }
}
