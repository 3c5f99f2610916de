using System.Numerics;

namespace ZarnWorld;

/// <summary>A vertex of a <see cref="Skin"/>.</summary>
/// <param name="Chart">Position on the unrolled surface, which all cuts preserve.</param>
/// <param name="IsFixed">Whether the vertex lies on an edge or a cut, and has to stay there.</param>
/// <param name="Shade">Share of the light that is lost at the rim of a gap.</param>
public record struct SkinVertex(Vector3 Position, Vector3 Normal, Vector2 Chart, bool IsFixed = false, float Shade = 0f);

/// <summary>A triangle of a <see cref="Skin"/>.</summary>
/// <param name="Finish">What it's made of.</param>
/// <param name="Panel">Which object it belongs to.</param>
/// <param name="Zone">Where on the shape it lies.</param>
public record struct SkinTriangle(int A, int B, int C, byte Finish, byte Panel, byte Zone)
{
    public readonly bool Has(int vertex) => A == vertex || B == vertex || C == vertex;
}

/// <summary>
/// A smooth surface that is cut into panels. Normals are computed once for the whole shape, so highlights continue across the gaps as on a
/// real car.
/// </summary>
public sealed partial class Skin
{
    public List<SkinVertex> Vertices { get; } = [];
    public List<SkinTriangle> Triangles { get; } = [];

    public int Add(Vector3 position, Vector2 chart = default, bool isFixed = false)
    {
        Vertices.Add(new(position, Vector3.Zero, chart, isFixed));
        return Vertices.Count - 1;
    }

    /// <summary>Adds a quad, split along its shorter diagonal. Triangles without an area are left out.</summary>
    public void Quad(int a, int b, int c, int d, SkinTriangle like)
    {
        var ac = Vector3.DistanceSquared(Vertices[a].Position, Vertices[c].Position);
        var bd = Vector3.DistanceSquared(Vertices[b].Position, Vertices[d].Position);
        if (ac <= bd)
        {
            Triangle(a, b, c, like);
            Triangle(a, c, d, like);
        }
        else
        {
            Triangle(a, b, d, like);
            Triangle(b, c, d, like);
        }
    }

    public void Triangle(int a, int b, int c, SkinTriangle like)
    {
        if (DoubleArea(a, b, c) > MinDoubleArea)
            Triangles.Add(like with { A = a, B = b, C = c });
    }

    const float MinDoubleArea = 2e-7f;

    float DoubleArea(int a, int b, int c) =>
        Vector3.Cross(Vertices[b].Position - Vertices[a].Position, Vertices[c].Position - Vertices[a].Position).Length();

    /// <summary>Computes smooth normals for the whole surface, weighted by area.</summary>
    /// <param name="isHalf">Whether the shape will be mirrored at x = 0, so that it has no edge there.</param>
    public void SmoothNormals(bool isHalf)
    {
        var sums = new Vector3[Vertices.Count];
        foreach (var t in Triangles)
        {
            var (a, b, c) = (Vertices[t.A].Position, Vertices[t.B].Position, Vertices[t.C].Position);
            var normal = Vector3.Cross(b - a, c - a);
            sums[t.A] += normal;
            sums[t.B] += normal;
            sums[t.C] += normal;
        }
        for (var i = 0; i < sums.Length; i++)
        {
            if (isHalf && MathF.Abs(Vertices[i].Position.X) < 1e-5f)
                sums[i].X = 0f;
            if (sums[i] != Vector3.Zero)
                Vertices[i] = Vertices[i] with { Normal = Vector3.Normalize(sums[i]) };
        }
    }

    public void Mark(Predicate<SkinTriangle> where, Func<SkinTriangle, SkinTriangle> change)
    {
        for (var i = 0; i < Triangles.Count; i++)
            if (where(Triangles[i]))
                Triangles[i] = change(Triangles[i]);
    }

    public void Remove(Predicate<SkinTriangle> where) => Triangles.RemoveAll(where);

    public Vector3 Center(SkinTriangle t) => (Vertices[t.A].Position + Vertices[t.B].Position + Vertices[t.C].Position) / 3f;

    /// <summary>Whether the triangle faces away from its vertices' normals, which means that the surface is folded.</summary>
    public bool IsFlipped(SkinTriangle t)
    {
        var (a, b, c) = (Vertices[t.A], Vertices[t.B], Vertices[t.C]);
        return Vector3.Dot(Vector3.Cross(b.Position - a.Position, c.Position - a.Position), a.Normal + b.Normal + c.Normal) <= 0f;
    }
}
