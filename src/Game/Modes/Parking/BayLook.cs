using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// Appearance of a parking bay: a softly glowing frame and floor, visible from afar, and edges that light up as a warning.
/// </summary>
static class BayLook
{
    const float CurtainHeight = 1.5f;
    const float AboveGround = 0.06f;
    const float FrameWidth = 0.14f;
    const float PoleHeight = 7f;

    static readonly Color BayColor = new(0.12f, 0.75f, 0.42f);
    static readonly Color WarningColor = new(0.95f, 0.16f, 0.06f);

    /// <param name="isIndoors">Whether a ceiling leaves less room for the arrow.</param>
    public static void Add(Transform bay, Vector2 size, bool isIndoors)
    {
        var (x, z) = (size.X / 2f, size.Y / 2f);
        var glow = new MeshBuilder("Glow") { Color = BayColor * 0.22f };
        Vector3 a = new(-x, AboveGround, -z);
        Vector3 b = new(-x, AboveGround, z);
        Vector3 c = new(x, AboveGround, z);
        Vector3 d = new(x, AboveGround, -z);
        glow.Face(a, b, c, d);
        foreach (var (from, to) in ((Vector3, Vector3)[])[(a, b), (b, c), (c, d), (d, a)])
        {
            Curtain(glow, from, to, BayColor * 0.5f, CurtainHeight);
            var inward = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, to - from)) * FrameWidth;
            glow.Color = BayColor;
            glow.Face(from, to, to + inward, from + inward);
        }
        // A beam in each corner makes the bay visible from afar.
        foreach (var corner in (Vector3[])[a, b, c, d])
        foreach (var aside in (Vector3[])[Vector3.UnitX * 0.05f, Vector3.UnitZ * 0.05f])
            Curtain(glow, corner - aside, corner + aside, BayColor * 0.45f, PoleHeight);
        Show(bay.SceneObject, glow).AddComponent<SoftPulse>();
        AddArrow(bay, isIndoors ? 0.8f : 2.1f);
    }

    /// <summary>Adds a rotating arrow that points down into the bay from above the roofs of parked cars.</summary>
    static void AddArrow(Transform bay, float size)
    {
        const float tip = 0f;
        const float shoulder = 0.75f;
        const float top = 1.2f;
        const float wide = 0.75f;
        const float narrow = 0.28f;
        const float thick = 0.14f;
        const float lowest = 2f;
        var builder = new MeshBuilder();
        foreach (var (side, color) in ((float, Color)[])[(-1f, BayColor * 1.25f), (1f, BayColor * 1.05f)])
        {
            builder.Color = color;
            var z = side * thick;
            // Each face is clockwise as seen from its own side.
            Vector3 At(float x, float y) => new(-side * x, y, z);
            builder.Face(At(0f, tip), At(-wide, shoulder), At(wide, shoulder));
            builder.Face(At(-narrow, shoulder), At(-narrow, top), At(narrow, top), At(narrow, shoulder));
        }
        builder.Color = BayColor * 0.7f;
        Edge(new(0f, tip), new(-wide, shoulder));
        Edge(new(wide, shoulder), new(0f, tip));
        Edge(new(-narrow, shoulder), new(-narrow, top));
        Edge(new(narrow, top), new(narrow, shoulder));
        Edge(new(-narrow, top), new(narrow, top));

        var arrow = new SceneObject("Arrow", bay);
        arrow.Transform.LocalPosition = lowest * Vector3.UnitY;
        var mesh = builder.Build("Arrow").Mesh;
        arrow.AddComponent<MeshRenderer>(r =>
            (r.Mesh, r.SharedMaterial, r.CastsShadow) = (mesh, new Material("Arrow") { Kind = SurfaceKind.Unlit }, false)
        );
        arrow.AddComponent<Turntable>(t => t.DegreesPerSecond = 70f);
        arrow.AddComponent<LeadingArrow>(a => a.Size = size);

        void Edge(Vector2 from, Vector2 to) =>
            builder.Face(new(from.X, from.Y, -thick), new(from.X, from.Y, thick), new(to.X, to.Y, thick), new(to.X, to.Y, -thick));
    }

    public static void AddMarks(Transform level, (Vector3 Position, float Heading, float Slope)[] marks)
    {
        const float half = 1.1f;
        const float thick = 0.75f;
        const float between = 1.3f;
        var glow = new MeshBuilder("Glow") { Color = BayColor * 0.7f };
        foreach (var (position, heading, slope) in marks)
        {
            var turn = Rotations.FromEuler(-slope, heading, 0f);
            foreach (var z in (float[])[0f, between])
            foreach (var side in (float[])[-1f, 1f])
            {
                Vector3 At(float x, float along) => position + Vector3.Transform(new(side * x, AboveGround, z + along), turn);
                var (tip, notch, low, high) = (At(0f, half), At(0f, half - thick), At(half, -thick), At(half, 0f));
                if (side > 0f)
                    glow.Face(notch, tip, high, low);
                else
                    glow.Face(low, high, tip, notch);
            }
        }
        Show(new SceneObject("Marks", level), glow).AddComponent<SoftPulse>();
    }

    public static void AddWarning(SceneObject edge, Vector3 size)
    {
        var glow = new MeshBuilder("Glow");
        var low = -size.Y / 2f + AboveGround;
        Vector3 a = new(-size.X / 2f, low, -size.Z / 2f);
        Vector3 b = new(-size.X / 2f, low, size.Z / 2f);
        Vector3 c = new(size.X / 2f, low, size.Z / 2f);
        Vector3 d = new(size.X / 2f, low, -size.Z / 2f);
        foreach (var (from, to) in ((Vector3, Vector3)[])[(a, b), (b, c), (c, d), (d, a)])
            Curtain(glow, from, to, WarningColor, size.Y);
        glow.Color = WarningColor;
        glow.Face(a, b, c, d);
        Show(edge, glow);
    }

    /// <summary>Adds a vertical face, visible from both sides, that fades from its base to its top.</summary>
    static void Curtain(MeshBuilder glow, Vector3 from, Vector3 to, Color color, float height)
    {
        var normal = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, to - from));
        var up = Vector3.UnitY * height;
        glow.Color = color;
        var (p, q) = (glow.Vertex(from, normal), glow.Vertex(to, normal));
        glow.Color = Color.Black;
        var (r, s) = (glow.Vertex(to + up, normal), glow.Vertex(from + up, normal));
        glow.Quad(p, q, r, s);
        glow.Quad(s, r, q, p);
    }

    static SceneObject Show(SceneObject holder, MeshBuilder glow)
    {
        var mesh = glow.Build(holder.Name).Mesh;
        holder.AddComponent<MeshRenderer>(r =>
        {
            r.Mesh = mesh;
            r.SharedMaterial = new Material(holder.Name) { Kind = SurfaceKind.Additive };
            r.CastsShadow = false;
        });
        return holder;
    }

    /// <summary>Pulses softly to draw the player's eye.</summary>
    sealed class SoftPulse : Component
    {
        const float Seconds = 2.4f;

        protected override void OnFrame()
        {
            if (GetComponent<MeshRenderer>() is { SharedMaterial: { } material })
                material.Color = Color.White * (0.78f + 0.22f * MathF.Sin(MathF.Tau * Time.Now / Seconds));
        }
    }
}
