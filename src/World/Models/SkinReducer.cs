using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Reduces a skin to a number of triangles by collapsing edges in order of their quadric error, which covers the shape, the outlines of
/// areas, and the normals. A vertex always moves onto a neighbor, so no new vertices are created.
/// </summary>
public sealed class SkinReducer
{
    /// <summary>Weight of a border between two areas, compared with the surface.</summary>
    const float LineWeight = 4f;

    /// <summary>
    /// Minimum number of triangles for each kind of lamp. Lamps characterize a car, and have to be visible when they are lit.
    /// </summary>
    const int MinLampTriangles = 2;

    /// <summary>Minimum weight per meter of a lamp's border. It keeps the outline of small lamps.</summary>
    const float MinLampLength = 2.5f;

    /// <summary>Displacement of the surface, in meters, that counts as much as a normal turned by 90°.</summary>
    const double LightWeight = 0.01;

    readonly Skin skin;
    readonly SkinNeighbors around;
    readonly Quadric[] quadrics;
    readonly int[] version;
    readonly bool[] isGone;
    readonly PriorityQueue<(int Corner, int Onto, int Version), double> next = new();
    readonly bool[] isStuck;
    readonly int[] finishCounts = new int[byte.MaxValue + 1];
    readonly float seamWeight;
    int left;

    SkinReducer(Skin skin, float seamWeight)
    {
        this.skin = skin;
        this.seamWeight = seamWeight;
        around = new(skin);
        quadrics = new Quadric[around.Length];
        version = new int[around.Length];
        isStuck = new bool[around.Length];
        isGone = new bool[skin.Triangles.Count];
        left = isGone.Length;
        foreach (var t in skin.Triangles)
            finishCounts[t.Finish]++;
        for (var i = 0; i < isGone.Length; i++)
            AddPlanes(i);
    }

    /// <param name="seamWeight">
    /// Weight of open edges. Raise it if they lie against parts that are simplified separately. Otherwise, gaps will open between them.
    /// </param>
    public static void Run(Skin skin, int triangles, float seamWeight = LineWeight)
    {
        var reducer = new SkinReducer(skin, seamWeight);
        for (var i = 0; i < reducer.around.Length; i++)
            reducer.PlanMerge(i);
        while (reducer.left > triangles && reducer.next.TryDequeue(out var step, out _))
            if (step.Version == reducer.version[step.Corner])
                reducer.Merge(step.Corner, step.Onto);
        var kept = 0;
        for (var i = 0; i < skin.Triangles.Count; i++)
            if (!reducer.isGone[i])
                skin.Triangles[kept++] = skin.Triangles[i];
        skin.Triangles.RemoveRange(kept, skin.Triangles.Count - kept);
    }

    Vector3 At(int vertex) => skin.Vertices[vertex].Position;

    static bool IsLamp(SkinTriangle t) => (Finish)t.Finish is Finish.HeadLamp or Finish.TailLamp or Finish.BrakeLamp;

    bool IsOnMirror(int vertex) => MathF.Abs(At(vertex).X) < 1e-5f;

    void AddPlanes(int triangle)
    {
        var t = skin.Triangles[triangle];
        var normal = Vector3.Cross(At(t.B) - At(t.A), At(t.C) - At(t.A));
        var size = normal.Length();
        if (size < 1e-9f)
            return;
        normal /= size;
        foreach (var vertex in (ReadOnlySpan<int>)[t.A, t.B, t.C])
            quadrics[vertex].Add(normal, At(t.A), size / 6f);
        AddLine(t.A, t.B);
        AddLine(t.B, t.C);
        AddLine(t.C, t.A);

        // Borders between areas add planes of their own, which keep them in place.
        void AddLine(int a, int b)
        {
            var across = around.Across(triangle, a, b);
            if (
                across < 0
                    ? IsOnMirror(a) && IsOnMirror(b)
                    : skin.Triangles[across].Finish == t.Finish && skin.Triangles[across].Panel == t.Panel
            )
                return;
            var along = At(b) - At(a);
            var length = along.Length();
            if (length < 1e-6f)
                return;
            var aside = Vector3.Cross(along / length, normal);
            var weight = length * (IsLamp(t) ? MathF.Max(length, MinLampLength) : length) * (across < 0 ? seamWeight : LineWeight);
            quadrics[a].Add(aside, At(a), weight);
            quadrics[b].Add(aside, At(a), weight);
        }
    }

    /// <summary>Finds the neighbor that a vertex can move onto at the lowest cost.</summary>
    void PlanMerge(int vertex)
    {
        version[vertex]++;
        var (best, bestCost) = (-1, double.MaxValue);
        foreach (var triangle in around[vertex])
        {
            var t = skin.Triangles[triangle];
            foreach (var onto in (ReadOnlySpan<int>)[t.A, t.B, t.C])
            {
                if (onto == vertex || onto == best)
                    continue;
                var cost = quadrics[vertex].DistanceTo(At(onto)) + NormalCost(vertex, onto);
                if (cost < bestCost && CanMerge(vertex, onto))
                {
                    best = onto;
                    bestCost = cost;
                }
            }
        }
        isStuck[vertex] = best < 0;
        if (best >= 0)
            next.Enqueue((vertex, best, version[vertex]), bestCost);
    }

    double NormalCost(int vertex, int onto)
    {
        var turn = 1.0 - Vector3.Dot(skin.Vertices[vertex].Normal, skin.Vertices[onto].Normal);
        return turn * LightWeight * LightWeight * quadrics[vertex].Weight;
    }

    bool CanMerge(int vertex, int onto)
    {
        if (IsOnMirror(vertex) && !IsOnMirror(onto))
            return false;
        var common = 0;
        foreach (var triangle in around[vertex])
        {
            var t = skin.Triangles[triangle];
            if (t.Has(onto))
            {
                if (IsLamp(t) && finishCounts[t.Finish] <= MinLampTriangles)
                    return false;
                common++;
                continue;
            }
            var (b, c) = SkinSimplifier.Neighbors(t, vertex);
            var (was, becomes) = (Vector3.Cross(At(b) - At(vertex), At(c) - At(vertex)), Vector3.Cross(At(b) - At(onto), At(c) - At(onto)));
            var light = skin.Vertices[onto].Normal + skin.Vertices[b].Normal + skin.Vertices[c].Normal;
            if (
                becomes.LengthSquared() < 1e-13f
                || Vector3.Dot(becomes, light) <= 0.1f * becomes.Length()
                || Vector3.Dot(was, becomes) < 0.2f * was.Length() * becomes.Length()
            )
                return false;
            // If the two have a common neighbor outside their shared triangles, merging them would fold the surface.
            if (
                !around.ShareTriangle(vertex, onto, b) && around.AreJoined(b, onto)
                || !around.ShareTriangle(vertex, onto, c) && around.AreJoined(c, onto)
            )
                return false;
        }
        return common is 1 or 2;
    }

    void Merge(int vertex, int onto)
    {
        // The surroundings may have changed since the step was planned.
        if (!CanMerge(vertex, onto))
        {
            PlanMerge(vertex);
            return;
        }
        foreach (var triangle in around[vertex])
        {
            var t = skin.Triangles[triangle];
            if (t.Has(onto))
            {
                isGone[triangle] = true;
                finishCounts[t.Finish]--;
                left--;
                foreach (var other in (ReadOnlySpan<int>)[t.A, t.B, t.C])
                    if (other != vertex)
                        around[other].Remove(triangle);
                continue;
            }
            if (t.A == vertex)
                skin.Triangles[triangle] = t with { A = onto };
            else
                skin.Triangles[triangle] = t.B == vertex ? t with { B = onto } : t with { C = onto };
            around[onto].Add(triangle);
        }
        around[vertex].Clear();
        version[vertex]++;
        quadrics[onto].Add(quadrics[vertex]);
        PlanMerge(onto);
        // Neighbors that were stuck may be able to move now. All others are checked again when their turn comes.
        foreach (var triangle in around[onto])
        {
            var t = skin.Triangles[triangle];
            foreach (var one in (ReadOnlySpan<int>)[t.A, t.B, t.C])
                if (isStuck[one])
                    PlanMerge(one);
        }
    }

    /// <summary>An error quadric: the weighted sum of the squared distances from a point to a set of planes.</summary>
    struct Quadric
    {
        double xx;
        double xy;
        double xz;
        double yy;
        double yz;
        double zz;
        double x;
        double y;
        double z;
        double constant;
        public double Weight;

        public void Add(Vector3 normal, Vector3 on, double weight)
        {
            var (a, b, c, d) = ((double)normal.X, (double)normal.Y, (double)normal.Z, -(double)Vector3.Dot(normal, on));
            xx += weight * a * a;
            xy += weight * a * b;
            xz += weight * a * c;
            yy += weight * b * b;
            yz += weight * b * c;
            zz += weight * c * c;
            x += weight * a * d;
            y += weight * b * d;
            z += weight * c * d;
            constant += weight * d * d;
            Weight += weight;
        }

        public void Add(in Quadric other)
        {
            xx += other.xx;
            xy += other.xy;
            xz += other.xz;
            yy += other.yy;
            yz += other.yz;
            zz += other.zz;
            x += other.x;
            y += other.y;
            z += other.z;
            constant += other.constant;
            Weight += other.Weight;
        }

        public readonly double DistanceTo(Vector3 p) =>
            Math.Max(
                0.0,
                xx * p.X * p.X
                    + yy * p.Y * p.Y
                    + zz * p.Z * p.Z
                    + 2.0 * (xy * p.X * p.Y + xz * p.X * p.Z + yz * p.Y * p.Z + x * p.X + y * p.Y + z * p.Z)
                    + constant
            );
    }
}
