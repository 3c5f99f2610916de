using System.Numerics;

namespace ZarnWorld;

/// <summary>The head with its colors, and the eyes.</summary>
static class HeadSculpture
{
    static readonly Dye Skin = new(FigureMaterial.Skin, BodySculptures.SkinTint);

    // Dyes on the skin are multiplied by its own color, so they suit every body.
    static readonly Dye ManLips = new(FigureMaterial.Skin, new(0.88f, 0.68f, 0.62f));
    static readonly Dye WomanLips = new(FigureMaterial.Skin, new(0.86f, 0.52f, 0.49f));
    static readonly Dye MouthLine = new(FigureMaterial.Skin, new(0.52f, 0.28f, 0.28f));
    static readonly Dye LidEdge = new(FigureMaterial.Skin, new(0.36f, 0.20f, 0.17f));
    static readonly Dye Brows = new(FigureMaterial.Hair, new(0.20f, 0.13f, 0.09f));

    /// <summary>How much the normals are blended toward those of a plain egg, which softens the light on the head.</summary>
    const float EggShare = 0.45f;

    const float LineHalf = 0.00065f;

    public static Sculpture Of(Human human, BodyForm body)
    {
        var head = new HeadForm(human);
        var lips = human.IsWoman ? WomanLips : ManLips;
        var work = new Sculpture("Head", Solid, Bounds.FromMinMax(new(-0.115f, 1.40f, -0.14f), new(0.115f, 1.82f, 0.13f)))
        {
            Cell = 0.0026f,
            Triangles = 5400,
            Dyes = [Skin, lips, MouthLine, LidEdge, Brows],
            Tint = Complexion,
            Softness = 0.0065f,
            Darkest = BodySculptures.DarkestSkin,
            Facing = Facing,
            HasFace = true,
        };
        work.CutAway(p => -BodySculptures.Collar(p));
        work.Paint(lips, p => p.Z < 0.05f ? 0.02f : head.Lips(p));
        // The line between the lips is finer than the mesh. So paint everything below its upper edge first, then repaint the lower lip.
        work.Paint(MouthLine, p => head.MouthLine(p) - LineHalf, static dye => dye == 1);
        work.Paint(lips, p => head.MouthLine(p) + LineHalf, static dye => dye == 2);
        work.Paint(Brows, head.Brow, static dye => dye == 0);
        work.Paint(LidEdge, p => head.EyeOpening(p, human.IsWoman ? 0.0023f : 0.0015f), static dye => dye is 0 or 4);
        work.Lines.Add(new(p => head.EyeOpening(p), static dye => dye == 3, Sculpture.Gone));
        return work;

        float Solid(Vector3 p)
        {
            var neck = p.Y > 1.60f ? body.Neck(p) : Distance.Join(body.Torso(p), body.Neck(p), 0.03f);
            return p.Y < 1.46f ? neck : Distance.Join(head.Head(p), neck, 0.026f);
        }

        // Softens the head's normals and flattens those that point down. Otherwise, the dim light from the ground would make every chin
        // look dirty.
        static Vector3 Facing(Vector3 p, Vector3 normal)
        {
            var onHead = Distance.Ease(p.Y, 1.56f, 1.60f);
            var egg = Vector3.Normalize((p - new Vector3(0f, 1.672f, -0.010f)) / new Vector3(0.0064f, 0.0130f, 0.0088f));
            normal = Vector3.Lerp(normal, egg, EggShare * onHead);
            if (normal.Y < 0f)
                normal.Y *= 0.35f;
            return Vector3.Normalize(normal);
        }

        Color Complexion(Vector3 p)
        {
            var q = Distance.MirrorRight(p);
            var blush =
                0.50f * Distance.Bell(Vector3.Distance(q, new(0.0450f, 1.6480f, 0.0740f)), 0f, 0.019f)
                + 0.35f * Distance.Bell(Vector3.Distance(p, new(0f, 1.6490f, 0.1060f)), 0f, 0.012f)
                + 0.45f * Distance.Bell(Vector3.Distance(q, new(0.0830f, 1.6700f, -0.005f)), 0f, 0.022f);
            // Painted shading where a real face has depth: beside and below the nose, over the lids, under the lower lip.
            var shade =
                0.55f * Distance.Bell(Vector3.Distance(p, new(0f, 1.6385f, 0.0900f)), 0f, 0.0090f)
                + 0.28f * Distance.Bell(Vector3.Distance(q, new(0.0125f, 1.6560f, 0.0860f)), 0f, 0.0080f)
                + 0.40f * Distance.Bell(Vector3.Distance(q, new(0.0200f, 1.6935f, 0.0800f)), 0f, 0.0085f)
                + 0.30f * Distance.Bell(Vector3.Distance(p, new(0f, 1.6010f, 0.0830f)), 0f, 0.0085f);
            return Color.Lerp(
                Color.Lerp(Color.White, new(0.96f, 0.72f, 0.66f), Math.Clamp(blush, 0f, 1f)),
                new(0.70f, 0.47f, 0.40f),
                Math.Clamp(shade, 0f, 1f)
            );
        }
    }

    /// <summary>
    /// An eyeball: white with one dark iris, so it's recognizable even at a few pixels. The near version has a pupil and a glint.
    /// </summary>
    public static CarPiece Eye(Human human, bool isLeft, bool isFar)
    {
        const float maxAngle = 1.50f;
        const float iris = 0.500f;
        var spokes = isFar ? 8 : 24;
        var center = human.Eye * new Vector3(isLeft ? -1f : 1f, 1f, 1f);
        var (dark, white) = (new Color(0.105f, 0.058f, 0.040f), new Color(0.96f, 0.95f, 0.94f));
        var (pupil, brown) = (new Color(0.030f, 0.020f, 0.018f), new Color(0.270f, 0.135f, 0.070f));
        var builder = new MeshBuilder(nameof(FigureMaterial.Eye));
        // Rings are doubled where the color changes, to keep the edge sharp.
        ReadOnlySpan<(float Angle, Color Color)> rows = isFar
            ? [(0f, dark), (iris, dark), (iris, white), (maxAngle, white)]
            :
            [
                (0f, pupil),
                (0.22f, pupil),
                (0.22f, brown),
                (0.40f, brown),
                (iris, dark),
                (iris, white),
                (0.75f, white),
                (1.0f, white),
                (maxAngle, white),
            ];
        var last = 0;
        for (var row = 0; row < rows.Length; row++)
        {
            var (sin, cos) = MathF.SinCos(rows[row].Angle);
            for (var spoke = 0; spoke <= spokes; spoke++)
            {
                var (aside, up) = MathF.SinCos(spoke * MathF.Tau / spokes);
                var normal = new Vector3(aside * sin, up * sin, cos);
                var lidShadow = 1f - 0.32f * Distance.Ease(normal.Y, 0.16f, 0.50f);
                builder.Color = rows[row].Color * lidShadow;
                last = builder.Vertex(center + normal * HeadForm.EyeRadius, normal);
            }
            if (row == 0)
                continue;
            var first = last - spokes - (spokes + 1);
            for (var spoke = 0; spoke < spokes; spoke++)
                builder.Quad(first + spoke, first + spoke + 1, first + spoke + spokes + 2, first + spoke + spokes + 1);
        }
        if (!isFar)
            Glint(new(0.20f, 0.24f, 1f), 0.0026f);
        var (mesh, slots) = builder.Build(isLeft ? "Left eye" : "Right eye");
        mesh.Skin = BoneWeights.Of(human, mesh.Vertices, isLeft ? "LeftEye" : "RightEye");
        return new(mesh, slots);

        void Glint(Vector3 direction, float radius)
        {
            direction = Vector3.Normalize(direction);
            var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, direction));
            builder.Color = Color.White;
            builder.Disc(center + direction * (HeadForm.EyeRadius + 0.0004f), right, Vector3.Cross(direction, right), radius, 10);
        }
    }
}
