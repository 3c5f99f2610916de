using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Removes vertices from the flat parts of a finished skin, and from straight borders between its areas. Open edges that other parts may
/// join stay unchanged.
/// </summary>
public sealed class SkinSimplifier
{
    readonly Skin skin;
    readonly SkinNeighbors around;
    readonly bool[] isGone;
    readonly Predicate<SkinTriangle> isLoose;
    float tolerance;
    float minNormalDot;

    SkinSimplifier(Skin skin, float tolerance, float degrees, Predicate<SkinTriangle> isLoose)
    {
        this.skin = skin;
        this.tolerance = tolerance;
        this.isLoose = isLoose;
        minNormalDot = MathF.Cos(degrees * MathF.PI / 180f);
        around = new(skin);
        isGone = new bool[skin.Triangles.Count];
    }

    /// <param name="tolerance">Maximum displacement of the surface, in meters.</param>
    /// <param name="degrees">Maximum change of the surface's normals, in degrees.</param>
    /// <param name="isLoose">Selects triangles whose open edges may be straightened, too.</param>
    public static void Run(Skin skin, float tolerance, float degrees, Predicate<SkinTriangle> isLoose)
    {
        var simplifier = new SkinSimplifier(skin, tolerance, degrees, isLoose);
        for (var pass = 0; pass < 2; pass++)
        for (var vertex = 0; vertex < simplifier.around.Length; vertex++)
            simplifier.TryRemove(vertex);
        for (var i = 0; i < skin.Triangles.Count; i++)
            if (!simplifier.isGone[i] && skin.IsFlipped(skin.Triangles[i]))
                simplifier.Unfold(i);
        var kept = 0;
        for (var i = 0; i < skin.Triangles.Count; i++)
            if (!simplifier.isGone[i])
                skin.Triangles[kept++] = skin.Triangles[i];
        skin.Triangles.RemoveRange(kept, skin.Triangles.Count - kept);
    }

    void TryRemove(int vertex)
    {
        var triangles = around[vertex];
        if (triangles.Count == 0)
            return;
        // Borders that meet at this vertex: none inside an area, two on a continuous border.
        Span<int> ends = stackalloc int[2];
        var lineCount = 0;
        foreach (var t in triangles)
        {
            var (next, before) = Neighbors(skin.Triangles[t], vertex);
            foreach (var other in (ReadOnlySpan<int>)[next, before])
            {
                var across = around.Across(t, vertex, other);
                if (across < 0 && !(IsOnMirror(vertex) && IsOnMirror(other)) && !isLoose(skin.Triangles[t]))
                    return;
                if (across >= 0 && (across < t || IsSameArea(skin.Triangles[t], skin.Triangles[across])))
                    continue;
                if (lineCount == 2)
                    return;
                ends[lineCount++] = other;
            }
        }
        if (lineCount == 1)
            return;
        if (lineCount == 2)
        {
            var isStraight = IsStraight(vertex, ends[0], ends[1]);
            foreach (var end in ends)
                if ((isStraight || IsShort(vertex, end)) && TryMerge(vertex, end))
                    return;
            return;
        }
        for (var i = 0; i < triangles.Count; i++)
            if (TryMerge(vertex, Neighbors(skin.Triangles[triangles[i]], vertex).Next))
                return;
    }

    bool IsOnMirror(int vertex) => MathF.Abs(skin.Vertices[vertex].Position.X) < 1e-5f;

    static bool IsSameArea(SkinTriangle a, SkinTriangle b) => a.Finish == b.Finish && a.Panel == b.Panel && a.Zone == b.Zone;

    internal static (int Next, int Before) Neighbors(SkinTriangle t, int vertex)
    {
        if (t.A == vertex)
            return (t.B, t.C);
        return t.B == vertex ? (t.C, t.A) : (t.A, t.B);
    }

    /// <summary>Whether a border that passes through the vertex is straight enough to remove it.</summary>
    bool IsStraight(int vertex, int a, int b)
    {
        // The border of a gap's shadow may bend more, since it's hardly visible.
        var bend = around[vertex].TrueForAll(t => BodyCuts.IsPainted(skin.Triangles[t])) ? 0.003f : tolerance * 0.25f;
        var (p, from, to) = (skin.Vertices[vertex].Position, skin.Vertices[a].Position, skin.Vertices[b].Position);
        var along = to - from;
        var length = along.Length();
        return length > 1e-4f && Vector3.Cross(along, p - from).Length() / length < bend && Vector3.Dot(p - from, to - p) > 0f;
    }

    /// <summary>Whether an edge is too short for its exact position to matter. Cuts close to each other leave such slivers.</summary>
    bool IsShort(int a, int b) => Vector3.Distance(skin.Vertices[a].Position, skin.Vertices[b].Position) < tolerance * 0.5f;

    /// <summary>Moves the vertex onto a neighbor, unless this would change the surface too much.</summary>
    bool TryMerge(int vertex, int onto)
    {
        var (old, target) = (skin.Vertices[vertex], skin.Vertices[onto]);
        var isShort = IsShort(vertex, onto);
        if (!isShort && Vector3.Dot(old.Normal, target.Normal) < minNormalDot)
            return false;
        var common = 0;
        foreach (var t in around[vertex])
        {
            var triangle = skin.Triangles[t];
            if (triangle.Has(onto))
            {
                common++;
                continue;
            }
            var (next, before) = Neighbors(triangle, vertex);
            var (b, c) = (skin.Vertices[next].Position, skin.Vertices[before].Position);
            var (was, becomes) = (
                Vector3.Cross(b - old.Position, c - old.Position),
                Vector3.Cross(b - target.Position, c - target.Position)
            );
            var size = becomes.Length();
            var outward = target.Normal + skin.Vertices[next].Normal + skin.Vertices[before].Normal;
            if (isShort ? size < 2e-7f : size < 2e-6f)
                return false;
            if (Vector3.Dot(becomes, outward) <= 0.1f * size)
                return false;
            // A triangle that a cut has turned over may change freely.
            if (Vector3.Dot(was, outward) > 0f && Vector3.Dot(was, becomes) < minNormalDot * was.Length() * size)
                return false;
            if (MathF.Abs(Vector3.Dot(becomes, old.Position - target.Position)) > tolerance * size)
                return false;
            // If the two have a common neighbor outside their shared triangles, merging them would fold the surface.
            if (
                around.AreJoined(next, onto) && !around.ShareTriangle(vertex, onto, next)
                || around.AreJoined(before, onto) && !around.ShareTriangle(vertex, onto, before)
            )
                return false;
        }
        if (common is 0 or > 2)
            return false;
        foreach (var t in around[vertex])
        {
            var triangle = skin.Triangles[t];
            if (triangle.Has(onto))
            {
                isGone[t] = true;
                var (next, before) = Neighbors(triangle, vertex);
                around[next == onto ? before : next].Remove(t);
                around[onto].Remove(t);
                continue;
            }
            if (triangle.A == vertex)
                skin.Triangles[t] = triangle with { A = onto };
            else
                skin.Triangles[t] = triangle.B == vertex ? triangle with { B = onto } : triangle with { C = onto };
            around[onto].Add(t);
        }
        around[vertex].Clear();
        return true;
    }

    /// <summary>Repairs a sliver that a cut has folded over its neighbor, by flipping the edge between the two.</summary>
    void Unfold(int index)
    {
        var t = skin.Triangles[index];
        for (var turn = 0; turn < 3; turn++, t = t with { A = t.B, B = t.C, C = t.A })
        {
            var across = around.Across(index, t.A, t.B);
            if (across < 0 || isGone[across])
                continue;
            var other = skin.Triangles[across];
            int far;
            if (other.A != t.A && other.A != t.B)
                far = other.A;
            else
                far = other.B != t.A && other.B != t.B ? other.B : other.C;
            var (first, second) = (t with { A = t.C, B = far, C = t.B }, other with { A = far, B = t.C, C = t.A });
            if (far == t.C || skin.IsFlipped(first) || skin.IsFlipped(second))
                continue;
            skin.Triangles[index] = first;
            skin.Triangles[across] = second;
            around[t.A].Remove(index);
            around[t.B].Remove(across);
            around[t.C].Add(across);
            around[far].Add(index);
            return;
        }
        // Otherwise remove one of its vertices, accepting an error of a few millimeters.
        var strict = (tolerance, minNormalDot);
        tolerance += 0.004f;
        minNormalDot = 0.9f;
        foreach (var vertex in new[] { t.A, t.B, t.C })
            if (!isGone[index])
                TryRemove(vertex);
        (tolerance, minNormalDot) = strict;
    }
}
