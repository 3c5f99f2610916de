using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// A network of streets on a map: how far each runs between its junctions, how curbs go around corners, and where buildings can stand.
/// Angles increase counterclockwise, as seen from above with x to the right and z up.
/// </summary>
public sealed partial class StreetNet
{
    const int CornerSteps = 4;

    /// <summary>Deviation from a straight line, in radians, below which two neighboring arms have no corner between them.</summary>
    const float Straight = 0.12f;

    /// <summary>A street as seen from one of its nodes.</summary>
    /// <param name="Along">Direction away from the node.</param>
    /// <param name="Cut">Distance from the node to the end of the junction, in meters.</param>
    public readonly record struct Arm(int Street, Vector2 Along, StreetKind Kind, float Cut)
    {
        public Vector2 Left => At(Kind.Half);
        public Vector2 Right => At(-Kind.Half);

        Vector2 At(float aside) => Along * Cut + LeftOf(Along) * aside;
    }

    /// <summary>A curb with the roadway on its right, and the width of the sidewalk at each of its points.</summary>
    public sealed record Border(Vector2[] Curb, float[] SidewalkWidths)
    {
        const float Same = 0.02f;

        /// <summary>The quads that make up the sidewalk. Each has two corners at the curb, and then two at the buildings.</summary>
        public IEnumerable<(Vector2 A, Vector2 B, Vector2 OuterB, Vector2 OuterA)> Strips()
        {
            for (var i = 0; i + 1 < Curb.Length; i++)
                if (Vector2.DistanceSquared(Curb[i], Curb[i + 1]) > 1e-4f)
                    yield return (
                        Curb[i],
                        Curb[i + 1],
                        Curb[i + 1] + AsideAt(i + 1) * SidewalkWidths[i + 1],
                        Curb[i] + AsideAt(i) * SidewalkWidths[i]
                    );
        }

        /// <summary>
        /// Direction away from the street. Longer than 1 in a corner, so that the sidewalk keeps its width around the corner.
        /// </summary>
        public Vector2 AsideAt(int i)
        {
            var (before, after) = (i - 1, i + 1);
            while (before >= 0 && Vector2.Distance(Curb[before], Curb[i]) < Same)
                before--;
            while (after < Curb.Length && Vector2.Distance(Curb[after], Curb[i]) < Same)
                after++;
            var (hasBefore, hasAfter) = (before >= 0, after < Curb.Length);
            var a = hasBefore ? LeftOf(Vector2.Normalize(Curb[i] - Curb[before])) : default;
            var b = hasAfter ? LeftOf(Vector2.Normalize(Curb[after] - Curb[i])) : default;
            return hasBefore && hasAfter ? (a + b) / MathF.Max(1f + Vector2.Dot(a, b), 0.5f) : a + b;
        }
    }

    /// <param name="Arms">Sorted by their angles.</param>
    /// <param name="Ring">Outline of the roadway, counterclockwise.</param>
    public sealed record Junction(Vector2 Place, Arm[] Arms, Vector2[] Ring, Border[] Borders)
    {
        /// <summary>Whether at least three streets meet here.</summary>
        public bool IsCrossing => Arms.Length > 2;
    }

    /// <summary>A straight stretch of sidewalk that buildings can stand behind: its ends, and the direction toward the street.</summary>
    /// <param name="Side">-1 on the street's right, 1 on its left.</param>
    public readonly record struct Edge(int Street, int Side, Vector2 From, Vector2 To, Vector2 Toward)
    {
        public float Length => Vector2.Distance(From, To);
        public Vector2 Along => Vector2.Normalize(To - From);
    }

    readonly List<int>[] streetsOf;
    readonly Lazy<Face[]> faces;

    public StreetNet(IReadOnlyList<Vector2> nodes, IReadOnlyList<Street> streets)
    {
        Nodes = nodes;
        Streets = streets;
        streetsOf = new List<int>[nodes.Count];
        for (var i = 0; i < nodes.Count; i++)
            streetsOf[i] = [];
        for (var s = 0; s < streets.Count; s++)
        {
            streetsOf[streets[s].From].Add(s);
            streetsOf[streets[s].To].Add(s);
        }
        var junctions = new Junction[nodes.Count];
        for (var i = 0; i < nodes.Count; i++)
            junctions[i] = BuildJunction(i);
        Junctions = junctions;
        Edges = [.. MakeEdges()];
        faces = new(FindFaces);
        streetsNear = new(SortStreets);
    }

    public IReadOnlyList<Vector2> Nodes { get; }
    public IReadOnlyList<Street> Streets { get; }
    public IReadOnlyList<Junction> Junctions { get; }
    public IReadOnlyList<Edge> Edges { get; }

    public IReadOnlyList<int> StreetsOf(int node) => streetsOf[node];

    /// <summary>The street that connects two neighboring nodes.</summary>
    public Street Between(int from, int to) => Streets[streetsOf[from].First(s => Streets[s].Other(from) == to)];

    /// <summary>Where a street leaves its first junction and reaches its second one.</summary>
    public (Vector2 From, Vector2 To) Stretch(int street) => (EndOf(street, Streets[street].From), EndOf(street, Streets[street].To));

    Vector2 EndOf(int street, int node)
    {
        var arm = Array.Find(Junctions[node].Arms, arm => arm.Street == street);
        return Nodes[node] + arm.Along * arm.Cut;
    }

    /// <summary>The curbs on both sides, between the junctions.</summary>
    public Border[] SidesOf(int street)
    {
        var (kind, (from, to)) = (Streets[street].Kind, Stretch(street));
        var half = LeftOf(Vector2.Normalize(to - from)) * kind.Half;
        float[] width = [kind.SidewalkWidth, kind.SidewalkWidth];
        return [new([from + half, to + half], width), new([to - half, from - half], width)];
    }

    /// <summary>Whether pedestrians can cross the streets that meet at a node.</summary>
    public bool HasCrossing(int node) =>
        Junctions[node].IsCrossing && !Array.Exists(Junctions[node].Arms, static arm => arm.Kind.IsHighway);

    public static Vector2 LeftOf(Vector2 direction) => new(-direction.Y, direction.X);

    Junction BuildJunction(int node)
    {
        var center = Nodes[node];
        Arm[] arms =
        [
            .. streetsOf[node]
                .Select(s => new Arm(s, Vector2.Normalize(Nodes[Streets[s].Other(node)] - center), Streets[s].Kind, 1f))
                .OrderBy(static arm => MathF.Atan2(arm.Along.Y, arm.Along.X)),
        ];
        if (arms.Length == 0)
            return new(center, arms, [], []);
        var corners = new (Vector2 Tip, float Reach, float Radius)?[arms.Length];
        for (var i = 0; i < arms.Length; i++)
            corners[i] = CornerBetween(arms, i);
        List<Vector2> ring = [];
        List<Border> borders = [];
        for (var i = 0; i < arms.Length; i++)
        {
            var (a, b) = (arms[i], arms[(i + 1) % arms.Length]);
            List<Vector2> curb = [center + a.Left];
            if (corners[i] is var (tip, reach, radius))
                curb.AddRange(Round(center + tip, a.Along, b.Along, reach, radius));
            curb.Add(center + b.Right);
            ring.Add(center + a.Right);
            ring.AddRange(curb.SkipLast(1));
            curb.Reverse();
            var (from, to) = (b.Kind.SidewalkWidth, a.Kind.SidewalkWidth);
            if (arms.Length > 1)
                borders.Add(new([.. curb], [.. curb.Select((_, k) => float.Lerp(from, to, k / (curb.Count - 1f)))]));
        }
        return new(center, arms, [.. ring], [.. borders]);
    }

    /// <summary>
    /// Returns where the curbs of two neighboring arms intersect, and how far the rounded corner extends from there. Moves the ends of both
    /// arms outward to make room for it.
    /// </summary>
    static (Vector2 Tip, float Reach, float Radius)? CornerBetween(Arm[] arms, int first)
    {
        var next = (first + 1) % arms.Length;
        ref var a = ref arms[first];
        ref var b = ref arms[next];
        var between = (MathF.Atan2(b.Along.Y, b.Along.X) - MathF.Atan2(a.Along.Y, a.Along.X) + MathF.Tau) % MathF.Tau;
        if (arms.Length == 1 || MathF.Abs(between - MathF.PI) < Straight)
            return null;
        var (sin, cos) = MathF.SinCos(between);
        var (alongA, alongB) = ((b.Kind.Half + a.Kind.Half * cos) / sin, (a.Kind.Half + b.Kind.Half * cos) / sin);
        var tip = a.Along * alongA + LeftOf(a.Along) * a.Kind.Half;
        // The outside of a bend isn't rounded.
        if (between > MathF.PI)
            return (tip, 0f, 0f);
        var radius = MathF.Min(a.Kind.Corner, b.Kind.Corner);
        var reach = radius / MathF.Tan(between / 2f);
        a = a with { Cut = MathF.Max(a.Cut, alongA + reach) };
        b = b with { Cut = MathF.Max(b.Cut, alongB + reach) };
        return (tip, reach, radius);
    }

    static IEnumerable<Vector2> Round(Vector2 tip, Vector2 alongA, Vector2 alongB, float reach, float radius)
    {
        if (reach == 0f)
            return [tip];
        var start = tip + alongA * reach;
        var middle = start + LeftOf(alongA) * radius;
        var from = MathF.Atan2(start.Y - middle.Y, start.X - middle.X);
        var end = tip + alongB * reach;
        var turn = MathF.IEEERemainder(MathF.Atan2(end.Y - middle.Y, end.X - middle.X) - from, MathF.Tau);
        return Enumerable
            .Range(0, CornerSteps + 1)
            .Select(k =>
            {
                var (sin, cos) = MathF.SinCos(from + turn * k / CornerSteps);
                return middle + radius * new Vector2(cos, sin);
            });
    }

    IEnumerable<Edge> MakeEdges()
    {
        for (var s = 0; s < Streets.Count; s++)
        {
            var (kind, (from, to)) = (Streets[s].Kind, Stretch(s));
            var direction = Vector2.Normalize(Nodes[Streets[s].To] - Nodes[Streets[s].From]);
            if (kind.IsHighway || Streets[s].IsBridge || Vector2.Dot(to - from, direction) < 4f)
                continue;
            var aside = LeftOf(direction) * kind.ToFronts;
            yield return new(s, 1, from + aside, to + aside, -LeftOf(direction));
            yield return new(s, -1, to - aside, from - aside, LeftOf(direction));
        }
    }
}
