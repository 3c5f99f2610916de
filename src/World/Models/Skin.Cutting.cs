using System.Numerics;

namespace ZarnWorld;

public sealed partial class Skin
{
    /// <summary>Distance to a cut, in meters, below which a vertex counts as lying on it.</summary>
    const float SnapDistance = 4e-4f;

    /// <summary>
    /// Distance to a cut, as a share of the edge, below which a free vertex is moved onto the cut. Higher values save triangles but bend
    /// outlines.
    /// </summary>
    const float SnapShare = 0.25f;

    bool[] pinned = [];

    /// <summary>
    /// Cuts the chosen triangles where <paramref name="distance"/> is zero, and changes those on its negative side. Neighboring triangles
    /// are split too, so the surface stays closed.
    /// </summary>
    /// <param name="snaps">Whether vertices near the cut may be moved onto it. Close to another cut, this would fold the surface.</param>
    public void Cut(
        Predicate<SkinTriangle> where,
        Func<SkinVertex, float> distance,
        Func<SkinTriangle, SkinTriangle> inside,
        bool snaps = true
    )
    {
        var values = new float[Vertices.Count];
        Array.Fill(values, float.NaN);
        var split = new Dictionary<(int, int), int>();
        var chosen = new bool[Triangles.Count];
        var isCut = new bool[Vertices.Count];
        for (var i = 0; i < Triangles.Count; i++)
        {
            var t = Triangles[i];
            if (!where(t))
                continue;
            chosen[i] = true;
            if (!snaps)
                continue;
            Snap(t.A, t.B);
            Snap(t.B, t.C);
            Snap(t.C, t.A);
        }
        for (var i = 0; i < Triangles.Count; i++)
        {
            if (!chosen[i])
                continue;
            var t = Triangles[i];
            var (a, b, c) = (ValueAt(t.A), ValueAt(t.B), ValueAt(t.C));
            if (a * b < 0f)
                Split(t.A, t.B);
            if (b * c < 0f)
                Split(t.B, t.C);
            if (c * a < 0f)
                Split(t.C, t.A);
        }

        var count = Triangles.Count;
        for (var i = 0; i < count; i++)
        {
            var t = Triangles[i];
            if (split.Count > 0 && (IsCut(t.A) ? 1 : 0) + (IsCut(t.B) ? 1 : 0) + (IsCut(t.C) ? 1 : 0) > 1)
            {
                var (ab, bc, ca) = (MiddleOf(t.A, t.B), MiddleOf(t.B, t.C), MiddleOf(t.C, t.A));
                if (ab >= 0 || bc >= 0 || ca >= 0)
                {
                    Divide(i, ab, bc, ca, chosen[i]);
                    continue;
                }
            }
            if (chosen[i])
                Triangles[i] = Decide(t);
        }

        float ValueAt(int vertex)
        {
            if (!float.IsNaN(values[vertex]))
                return values[vertex];
            var value = distance(Vertices[vertex]);
            if (MathF.Abs(value) >= SnapDistance)
                return values[vertex] = value;
            Vertices[vertex] = Vertices[vertex] with { IsFixed = true }; // Otherwise the next cut nearby could move it.
            return values[vertex] = 0f;
        }

        void Snap(int a, int b)
        {
            var (atA, atB) = (ValueAt(a), ValueAt(b));
            if (atA * atB >= 0f)
                return;
            var t = atA / (atA - atB);
            if (t < SnapShare)
                SnapTo(a, b, t);
            else if (t > 1f - SnapShare)
                SnapTo(b, a, 1f - t);
        }

        void SnapTo(int vertex, int other, float t)
        {
            var (from, to) = (Vertices[vertex], Vertices[other]);
            if (from.IsFixed || (vertex < pinned.Length && pinned[vertex]) || (IsOnMirror(vertex) && !IsOnMirror(other)))
                return;
            Vertices[vertex] = Between(from, to, t);
            values[vertex] = 0f;
        }

        static SkinVertex Between(SkinVertex from, SkinVertex to, float t) =>
            new(
                Vector3.Lerp(from.Position, to.Position, t),
                Vector3.Normalize(Vector3.Lerp(from.Normal, to.Normal, t)),
                Vector2.Lerp(from.Chart, to.Chart, t),
                IsFixed: true,
                float.Lerp(from.Shade, to.Shade, t)
            );

        void Split(int a, int b)
        {
            var key = a < b ? (a, b) : (b, a);
            if (split.ContainsKey(key))
                return;
            var (from, to) = (Vertices[key.Item1], Vertices[key.Item2]);
            var t = values[key.Item1] / (values[key.Item1] - values[key.Item2]);
            Vertices.Add(Between(from, to, t));
            split[key] = Vertices.Count - 1;
            isCut[a] = isCut[b] = true;
        }

        // Most triangles are far from the cut; this saves them the dictionary lookups.
        bool IsCut(int vertex) => vertex < isCut.Length && isCut[vertex];

        int MiddleOf(int a, int b)
        {
            if (split.TryGetValue(a < b ? (a, b) : (b, a), out var middle))
                return middle;
            return -1;
        }

        float Known(int vertex) => vertex < values.Length ? values[vertex] : 0f;

        SkinTriangle Decide(SkinTriangle t) => Known(t.A) + Known(t.B) + Known(t.C) < 0f ? inside(t) : t;

        void Divide(int index, int ab, int bc, int ca, bool isChosen)
        {
            var t = Triangles[index];
            // Rotate the triangle so that its cut edges come first.
            if (ab < 0 || (ca >= 0 && bc < 0))
            {
                if (bc >= 0)
                {
                    t = t with { A = t.B, B = t.C, C = t.A };
                    (ab, bc, ca) = (bc, ca, ab);
                }
                else if (ca >= 0)
                {
                    t = t with { A = t.C, B = t.A, C = t.B };
                    (ab, bc, ca) = (ca, ab, bc);
                }
            }
            var isFirst = true;
            if (bc < 0)
            {
                Piece(t.A, ab, t.C);
                Piece(ab, t.B, t.C);
            }
            else if (ca < 0)
            {
                Piece(ab, t.B, bc);
                if (
                    Vector3.DistanceSquared(Vertices[t.A].Position, Vertices[bc].Position)
                    < Vector3.DistanceSquared(Vertices[ab].Position, Vertices[t.C].Position)
                )
                {
                    Piece(t.A, ab, bc);
                    Piece(t.A, bc, t.C);
                }
                else
                {
                    Piece(t.A, ab, t.C);
                    Piece(ab, bc, t.C);
                }
            }
            else
            {
                Piece(t.A, ab, ca);
                Piece(ab, t.B, bc);
                Piece(ca, bc, t.C);
                Piece(ab, bc, ca);
            }

            void Piece(int a, int b, int c)
            {
                var piece = t with { A = a, B = b, C = c };
                if (isChosen)
                    piece = Decide(piece);
                if (isFirst)
                    Triangles[index] = piece;
                else
                    Triangles.Add(piece);
                isFirst = false;
            }
        }
    }

    /// <summary>
    /// Cuts out a convex outline with crisp corners. Its points run counterclockwise in the plane of <paramref name="flat"/>.
    /// </summary>
    public void CutOutline(
        Predicate<SkinTriangle> where,
        Func<SkinVertex, Vector2> flat,
        ReadOnlySpan<Vector2> outline,
        Func<SkinTriangle, SkinTriangle> inside
    )
    {
        // Each side cuts only what the previous sides have left. The top bit of the panel number marks these triangles.
        const byte Left = 128;
        var corners = outline.ToArray();
        Mark(t => where(t) && MayReach(t), t => t with { Panel = (byte)(t.Panel | Left) });
        PinVertices(t => (t.Panel & Left) == 0);
        for (var i = 0; i < outline.Length; i++)
        {
            var from = outline[i];
            var along = Vector2.Normalize(outline[(i + 1) % outline.Length] - from);
            var outward = new Vector2(along.Y, -along.X);
            Cut(t => (t.Panel & Left) != 0, v => Vector2.Dot(from - flat(v), outward), t => t with { Panel = (byte)(t.Panel & ~Left) });
        }
        pinned = [];
        Mark(t => (t.Panel & Left) != 0, t => inside(t with { Panel = (byte)(t.Panel & ~Left) }));

        // False if the triangle lies completely outside one of the sides.
        bool MayReach(SkinTriangle t)
        {
            var (a, b, c) = (flat(Vertices[t.A]), flat(Vertices[t.B]), flat(Vertices[t.C]));
            for (var i = 0; i < corners.Length; i++)
            {
                var (from, along) = (corners[i], corners[(i + 1) % corners.Length] - corners[i]);
                var outward = new Vector2(along.Y, -along.X);
                if (Vector2.Dot(a - from, outward) >= 0f && Vector2.Dot(b - from, outward) >= 0f && Vector2.Dot(c - from, outward) >= 0f)
                    return false;
            }
            return true;
        }
    }

    /// <summary>
    /// Keeps the vertices of the chosen triangles in place. Moving one onto a cut next to them would pull these triangles into the outline.
    /// </summary>
    void PinVertices(Predicate<SkinTriangle> of)
    {
        pinned = new bool[Vertices.Count];
        foreach (var t in Triangles)
            if (of(t))
                pinned[t.A] = pinned[t.B] = pinned[t.C] = true;
    }
}
