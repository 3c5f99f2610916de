using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// Turns sculptures into meshes: finds the surface, cuts it into areas, simplifies the mesh, and attaches it to the bones.
/// </summary>
static class Sculptor
{
    static readonly float[] ShadeReaches = [0.012f, 0.024f, 0.048f, 0.090f];

    /// <summary>
    /// If a simplified mesh has more than this many times the intended number of triangles, it's built again from a coarser mesh. Locks of
    /// hair and folds can cause this, because they are hard to simplify.
    /// </summary>
    const float MaxExcess = 1.6f;

    /// <summary>Multiplier for the cell size when a simplified level is rebuilt from the solid.</summary>
    const float CoarseFactor = 4f;

    /// <summary>How much thicker a simplified shape gets if it must cover something, as a share of the cell size.</summary>
    const float CoverGrowth = 0.45f;

    /// <summary>Returns all levels of detail, each with its suffix.</summary>
    public static IEnumerable<(string Level, CarPiece Piece)> Make(Sculpture work, Human human)
    {
        var skin = FindSkin(work, work.Solid, work.Cell);
        if (skin.Triangles.Count > work.Triangles)
            SkinReducer.Run(skin, work.Triangles);
        var (vertexCount, triangles) = (skin.Vertices.Count, skin.Triangles.Count);
        if (work.Hem > 0f)
            skin.Extrude(skin.OpenEdges(static _ => true), v => v.Position - v.Normal * work.Hem, skin.Triangles[0]);
        yield return (FigureLevel.All[0].Suffix, Finish(skin, work, human, vertexCount));
        skin.Triangles.RemoveRange(triangles, skin.Triangles.Count - triangles);
        foreach (var level in FigureLevel.All[1..])
        {
            var wanted = (int)(work.Triangles * level.Share);
            if (!work.MustCover)
                SkinReducer.Run(skin, wanted);
            if (work.MustCover || skin.Triangles.Count > wanted * MaxExcess)
            {
                // Start again from a coarser mesh: the fewer triangles have to be removed, the better the shape is preserved.
                var cell = work.Cell * CoarseFactor * (work.MustCover ? MathF.Sqrt(FigureLevel.All[1].Share / level.Share) : 1f);
                var growth = work.MustCover ? cell * CoverGrowth : 0f;
                skin = FindSkin(work, p => work.Solid(p) - growth, cell);
                vertexCount = skin.Vertices.Count;
                SkinReducer.Run(skin, wanted);
            }
            yield return (level.Suffix, Finish(skin, work, human, vertexCount));
        }
    }

    static Skin FindSkin(Sculpture work, Func<Vector3, float> solid, float cell)
    {
        var skin = SurfaceFinder.Find(solid, work.Within, cell);
        foreach (var line in work.Lines)
            skin.Cut(
                t => t.Finish != Sculpture.Gone && line.On(t.Finish),
                v => line.Distance(v.Position),
                t => t with { Finish = line.Becomes }
            );
        skin.Remove(static t => t.Finish == Sculpture.Gone);
        return skin;
    }

    /// <param name="onSolid">Number of vertices on the solid. The hems' vertices come after them.</param>
    static CarPiece Finish(Skin skin, Sculpture work, Human human, int onSolid)
    {
        var indices = new Dictionary<(int Corner, byte Dye), int>();
        List<(int Corner, byte Dye)> corners = [];
        var slots = work.Dyes.Select(d => d.Material).Distinct().ToArray();
        var submeshes = slots.Select(_ => new List<int>()).ToArray();
        foreach (var t in skin.Triangles)
        {
            var slot = submeshes[Array.IndexOf(slots, work.Dyes[t.Finish].Material)];
            slot.Add(VertexFor(t.A, t.Finish));
            slot.Add(VertexFor(t.B, t.Finish));
            slot.Add(VertexFor(t.C, t.Finish));
        }

        var (vertices, normals, colors) = (new Vector3[corners.Count], new Vector3[corners.Count], new Color[corners.Count]);
        Parallel.For(0, corners.Count, i =>
        {
            var corner = skin.Vertices[corners[i].Corner];
            var at = corner.Position;
            (vertices[i], normals[i]) = (
                at,
                corners[i].Corner < onSolid ? SurfaceFinder.Outward(work.Solid, at, work.Softness) : corner.Normal
            );
            if (work.Facing is { } facing)
                normals[i] = facing(at, normals[i]);
            var color = work.Tint is { } tint && corners[i].Dye == 0 ? tint(at) : work.Dyes[corners[i].Dye].Color;
            var light = LightAt(work, at, SurfaceFinder.Outward(work.Solid, at, 0.002f));
            colors[i] = work.Dyes[corners[i].Dye].Material == FigureMaterial.Skin ? OnSkin(color, light) : color * light;
        });
        var mesh = new Mesh
        {
            Name = work.Name,
            Vertices = vertices,
            Normals = normals,
            Colors = colors,
            Submeshes = [.. submeshes.Select(s => s.ToArray())],
            Skin = BoneWeights.Of(human, vertices, work.Bone, work.HasFace ? FaceShapes.Of(human, vertices) : []),
        };
        mesh.Changed();
        return new(mesh, [.. slots.Select(s => s.ToString())]);

        int VertexFor(int corner, byte dye)
        {
            if (indices.TryGetValue((corner, dye), out var index))
                return index;
            corners.Add((corner, dye));
            return indices[(corner, dye)] = corners.Count - 1;
        }
    }

    /// <summary>Darkens a skin color. Folds in skin aren't gray, because red light shines through.</summary>
    static Color OnSkin(Color color, float light) => new(color.R * MathF.Pow(light, 0.45f), color.G * light, color.B * light);

    /// <summary>Returns the ambient light at a point: less where the surface, or something close to it, surrounds the point.</summary>
    static float LightAt(Sculpture work, Vector3 at, Vector3 outward)
    {
        var light = 1f;
        foreach (var reach in ShadeReaches)
        {
            var p = at + outward * reach;
            var free = work.Shade is { } shade ? MathF.Min(work.Solid(p), shade(p) + 0.004f) : work.Solid(p);
            light -= MathF.Max(reach - free, 0f) / reach * 0.17f;
        }
        return work.Darkest + (1f - work.Darkest) * Math.Clamp(light, 0f, 1f);
    }
}
