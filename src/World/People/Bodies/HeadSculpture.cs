using System.Numerics;

namespace ZarnWorld;

/// <summary>The face with its colours, and the eyes in it.</summary>
static class HeadSculpture
{
    static readonly Dye Skin = new(FigureMaterial.Skin, Color.White);
    // They multiply the skin's own colour, so they suit every one.
    static readonly Dye ManLips = new(FigureMaterial.Skin, new(0.93f, 0.76f, 0.73f)),
        WomanLips = new(FigureMaterial.Skin, new(0.90f, 0.60f, 0.60f));
    static readonly Dye MouthLine = new(FigureMaterial.Skin, new(0.52f, 0.28f, 0.28f));
    static readonly Dye Lashes = new(FigureMaterial.Hair, new(0.10f, 0.07f, 0.06f)),
        Brows = new(FigureMaterial.Hair, new(0.20f, 0.13f, 0.09f));
    const float LineHalf = 0.00065f;

    public static Sculpture Of(Human human, BodyForm body)
    {
        var head = new HeadForm(human);
        var lips = human.IsWoman ? WomanLips : ManLips;
        var work = new Sculpture("Head", Solid, Bounds.FromMinMax(new(-0.115f, 1.40f, -0.14f), new(0.115f, 1.82f, 0.13f)))
        {
            Cell = 0.0026f,
            Triangles = 5400,
            Dyes = [Skin, lips, MouthLine, Lashes, Brows],
            Tint = Complexion,
            Softness = 0.0065f,
            Darkest = 0.78f,
            HasFace = true,
        };
        work.CutAway(p => -BodySculptures.Collar(p));
        work.Paint(lips, p => p.Z < 0.05f ? 0.02f : head.Lips(p));
        // The line between the lips is finer than the net: its upper edge is cut first, then the lower lip is taken out again.
        work.Paint(MouthLine, p => head.MouthLine(p) - LineHalf, static dye => dye == 1);
        work.Paint(lips, p => head.MouthLine(p) + LineHalf, static dye => dye == 2);
        work.Paint(Brows, head.Brow, static dye => dye == 0);
        work.Paint(Lashes, p => head.EyeOpening(p, human.IsWoman ? 0.0021f : 0.0014f), static dye => dye is 0 or 4);
        work.Lines.Add(new(p => head.EyeOpening(p), static dye => dye == 3, Sculpture.Gone));
        return work;

        float Solid(Vector3 p)
        {
            var neck = p.Y > 1.60f ? body.Neck(p) : Distance.Join(body.Torso(p), body.Neck(p), 0.03f);
            return p.Y < 1.46f ? neck : Distance.Join(head.Head(p), neck, 0.026f);
        }

        Color Complexion(Vector3 p)
        {
            var q = Distance.Right(p);
            var blush = 0.50f * Distance.Hump(Vector3.Distance(q, new(0.0450f, 1.6480f, 0.0740f)), 0f, 0.019f)
                + 0.35f * Distance.Hump(Vector3.Distance(p, new(0f, 1.6490f, 0.1060f)), 0f, 0.012f)
                + 0.45f * Distance.Hump(Vector3.Distance(q, new(0.0830f, 1.6700f, -0.005f)), 0f, 0.022f);
            return Color.Lerp(Color.White, new(0.96f, 0.72f, 0.66f), Math.Clamp(blush, 0f, 1f));
        }
    }

    /// <summary>One eyeball: white, iris, pupil and two glints that make it look alive.</summary>
    public static CarPiece Eye(Human human, bool isLeft)
    {
        const int spokes = 24;
        const float farthest = 1.50f, iris = 0.590f, pupil = 0.255f;
        var centre = human.Eye * new Vector3(isLeft ? -1f : 1f, 1f, 1f);
        var (outer, inner) = (new Color(0.20f, 0.12f, 0.07f), new Color(0.62f, 0.41f, 0.23f));
        var builder = new MeshBuilder(nameof(FigureMaterial.Eye));
        // Rings lie double where the colour changes, so that its edge is sharp.
        ReadOnlySpan<(float Angle, int Area)> rows = [(0f, 0), (pupil, 0), (pupil, 1), (0.40f, 1), (iris - 0.07f, 1), (iris, 2),
            (iris, 3), (0.75f, 3), (1.0f, 3), (farthest, 3)];
        var last = 0;
        for (var row = 0; row < rows.Length; row++)
        {
            var (sin, cos) = MathF.SinCos(rows[row].Angle);
            for (var spoke = 0; spoke <= spokes; spoke++)
            {
                var (aside, up) = MathF.SinCos(spoke * MathF.Tau / spokes);
                var normal = new Vector3(aside * sin, up * sin, cos);
                var color = rows[row].Area switch
                {
                    0 => new(0.015f, 0.012f, 0.015f),
                    // Light falls through the eye and brightens the lower half of the iris.
                    1 => Color.Lerp(outer, inner, 0.55f - 0.45f * up),
                    2 => outer * 0.5f,
                    _ => new Color(0.95f, 0.94f, 0.93f),
                };
                var lidShadow = 1f - 0.32f * Distance.Ease(normal.Y, 0.16f, 0.50f);
                builder.Color = color * lidShadow;
                last = builder.Vertex(centre + normal * HeadForm.EyeRadius, normal);
            }
            if (row == 0) continue;
            var first = last - spokes - (spokes + 1);
            for (var spoke = 0; spoke < spokes; spoke++)
                builder.Quad(first + spoke, first + spoke + 1, first + spoke + spokes + 2, first + spoke + spokes + 1);
        }
        Glint(new(0.26f, 0.30f, 1f), 0.0024f);
        Glint(new(-0.22f, -0.26f, 1f), 0.0011f);
        var (mesh, slots) = builder.Build(isLeft ? "Left eye" : "Right eye");
        mesh.Skin = BoneWeights.Of(human, mesh.Vertices, isLeft ? "LeftEye" : "RightEye");
        return new(mesh, slots);

        void Glint(Vector3 way, float radius)
        {
            way = Vector3.Normalize(way);
            var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, way));
            builder.Color = Color.White;
            builder.Disc(centre + way * (HeadForm.EyeRadius + 0.0004f), right, Vector3.Cross(way, right), radius, 10);
        }
    }
}
