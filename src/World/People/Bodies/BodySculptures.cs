using System.Numerics;

namespace ZarnWorld;

/// <summary>
/// The bare body, divided into parts. Neighboring parts overlap slightly on the same surface, so no gap opens between them.
/// </summary>
static class BodySculptures
{
    const float Overlap = 0.004f;

    /// <summary>Distance from the shoulder, in meters, where the upper arm's part ends.</summary>
    const float SleeveEnd = 0.150f;

    /// <summary>Height where the trunk ends and the seat begins, in meters.</summary>
    const float ShortsTop = 1.030f;

    /// <summary>Height where the seat ends and the thighs begin, in meters.</summary>
    const float ShortsEnd = 0.740f;

    /// <summary>Height where the thighs end and the shins begin, in meters.</summary>
    const float KneeTop = 0.545f;

    /// <summary>Height where the shins end and the feet begin, in meters.</summary>
    const float AnkleTop = 0.105f;

    /// <summary>Brightness of the skin in its deepest folds, the same from face to hands.</summary>
    internal const float DarkestSkin = 0.80f;

    /// <summary>
    /// Tint that is multiplied by the skin color of each body. Without it, strong light bleaches the skin and pale people look ill.
    /// </summary>
    internal static readonly Color SkinTint = new(0.97f, 0.88f, 0.81f);

    static readonly Dye Skin = new(FigureMaterial.Skin, SkinTint);
    static readonly Dye Underwear = Dye.Cloth("#3A3D44");

    public static IEnumerable<(BodyPart Part, Sculpture Work)> Of(Human human)
    {
        var body = new BodyForm(human);
        var whole = body.Whole;
        var armDirection = Vector3.Normalize(human.Elbow - human.Shoulder);

        yield return (BodyPart.Head, HeadSculpture.Of(human, body));
        yield return (
            BodyPart.Shoulders,
            Piece("Shoulders", new(-0.27f, 1.25f, -0.17f), new(0.27f, 1.56f, 0.16f), 1000)
                .CutAway(p => Collar(p) + Overlap)
                .CutAway(p => Vest(p) + Overlap)
                .CutAway(p => Overlap + 0.03f - AlongArm(p))
        );
        yield return (
            BodyPart.Trunk,
            Piece("Trunk", new(-0.24f, 0.99f, -0.18f), new(0.24f, 1.52f, 0.18f), 900)
                .CutAway(p => -Vest(p))
                .CutAway(p => p.Y - ShortsTop + Overlap)
                .Paint(Underwear, static _ => -1f)
        );
        yield return (
            BodyPart.UpperArms,
            Piece("UpperArms", new(-0.36f, 1.18f, -0.12f), new(0.36f, 1.52f, 0.10f), 700)
                .CutAway(p => AlongArm(p) - 0.03f)
                .CutAway(p => SleeveEnd + Overlap - AlongArm(p))
        );
        yield return (
            BodyPart.LowerArms,
            Piece("LowerArms", new(-0.52f, 0.94f, -0.12f), new(0.52f, 1.36f, 0.12f), 900)
                .CutAway(p => AlongArm(p) - SleeveEnd)
                .CutAway(p => Overlap - AlongHand(p) - 0.012f)
        );
        yield return (
            BodyPart.Hands,
            new Sculpture("Hands", p => body.Hand(p), Bounds.FromMinMax(new(-0.64f, 0.74f, -0.08f), new(0.64f, 1.07f, 0.17f)))
            {
                Cell = 0.0034f,
                Triangles = 1900,
                Dyes = [Skin],
                Darkest = DarkestSkin,
            }.CutAway(p => AlongHand(p) + 0.012f)
        );
        yield return (
            BodyPart.Seat,
            Piece("Seat", new(-0.22f, 0.72f, -0.18f), new(0.22f, 1.06f, 0.16f), 800)
                .CutAway(p => ShortsTop + Overlap - p.Y)
                .CutAway(p => p.Y - ShortsEnd)
                .Paint(Underwear, static _ => -1f)
        );
        yield return (
            BodyPart.Thighs,
            Piece("Thighs", new(-0.22f, 0.52f, -0.14f), new(0.22f, 0.76f, 0.14f), 600)
                .CutAway(p => ShortsEnd + Overlap - p.Y)
                .CutAway(p => p.Y - KneeTop)
        );
        yield return (
            BodyPart.Shins,
            Piece("Shins", new(-0.20f, 0.09f, -0.14f), new(0.20f, 0.57f, 0.12f), 800)
                .CutAway(p => KneeTop + Overlap - p.Y)
                .CutAway(p => p.Y - AnkleTop)
        );
        yield return (
            BodyPart.Feet,
            new Sculpture("Feet", whole, Bounds.FromMinMax(new(-0.20f, -0.01f, -0.10f), new(0.20f, 0.13f, 0.20f)))
            {
                Cell = 0.0045f,
                Triangles = 1400,
                Dyes = [Skin],
                Darkest = DarkestSkin,
            }.CutAway(p => AnkleTop + Overlap - p.Y)
        );

        Sculpture Piece(string name, Vector3 min, Vector3 max, int triangles) =>
            new(name, whole, Bounds.FromMinMax(min, max))
            {
                Cell = 0.0065f,
                Triangles = triangles,
                Dyes = [Skin],
                Darkest = DarkestSkin,
            };
        // Points off the arm's axis belong to the trunk.
        float AlongArm(Vector3 p) =>
            Distance.ToLine(Distance.MirrorRight(p), human.Shoulder, human.Wrist) > 0.085f
                ? -0.05f
                : Vector3.Dot(Distance.MirrorRight(p) - human.Shoulder, armDirection);
        float AlongHand(Vector3 p) => Vector3.Dot(Distance.MirrorRight(p) - human.Wrist, human.HandAlong);
    }

    /// <summary>Positive on the body, negative on the head and the part of the neck that is modeled with it.</summary>
    public static float Collar(Vector3 p) => MathF.Min(new Vector2(p.X, p.Z + 0.020f).Length() - 0.092f, 1.520f - p.Y);

    /// <summary>Negative inside the undershirt: below its neckline and between the outer edges of its straps.</summary>
    static float Vest(Vector3 p)
    {
        var x = MathF.Abs(p.X);
        var top = 1.362f + 0.12f * Distance.Bell(x, 0.100f, 0.026f) + (p.Z < 0f ? 0.035f : 0f);
        return MathF.Max(p.Y - top, x - 0.150f);
    }
}
