using System.Numerics;

namespace ZarnStudios;

/// <summary>How a bay shows: a frame and a floor that glow softly, seen from afar, and edges that warn.</summary>
static class BayLook
{
    const float CurtainHeight = 1.5f, AboveGround = 0.06f, FrameWidth = 0.14f, PoleHeight = 7f;

    static readonly Color Inviting = new(0.12f, 0.75f, 0.42f), Warning = new(0.95f, 0.16f, 0.06f);

    public static void Add(Transform bay, Vector2 size)
    {
        var (x, z) = (size.X / 2f, size.Y / 2f);
        var glow = new MeshBuilder("Glow") { Color = Inviting * 0.22f };
        Vector3 a = new(-x, AboveGround, -z), b = new(-x, AboveGround, z), c = new(x, AboveGround, z), d = new(x, AboveGround, -z);
        glow.Face(a, b, c, d);
        foreach (var (from, to) in ((Vector3, Vector3)[])[(a, b), (b, c), (c, d), (d, a)])
        {
            Curtain(glow, from, to, Inviting * 0.5f, CurtainHeight);
            var inwards = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, to - from)) * FrameWidth;
            glow.Color = Inviting;
            glow.Face(from, to, to + inwards, from + inwards);
        }
        // A beam in each corner tells from the far end of the place where it is.
        foreach (var corner in (Vector3[])[a, b, c, d])
            foreach (var aside in (Vector3[])[Vector3.UnitX * 0.05f, Vector3.UnitZ * 0.05f])
                Curtain(glow, corner - aside, corner + aside, Inviting * 0.45f, PoleHeight);
        Show(bay.SceneObject, glow).AddComponent<SoftPulse>();
    }

    public static void AddWarning(SceneObject edge, Vector3 size)
    {
        var glow = new MeshBuilder("Glow");
        var low = -size.Y / 2f + AboveGround;
        Vector3 a = new(-size.X / 2f, low, -size.Z / 2f), b = new(-size.X / 2f, low, size.Z / 2f), c = new(size.X / 2f, low, size.Z / 2f),
            d = new(size.X / 2f, low, -size.Z / 2f);
        foreach (var (from, to) in ((Vector3, Vector3)[])[(a, b), (b, c), (c, d), (d, a)]) Curtain(glow, from, to, Warning, size.Y);
        glow.Color = Warning;
        glow.Face(a, b, c, d);
        Show(edge, glow);
    }

    /// <summary>Bright at its foot, gone at its top; seen from both sides.</summary>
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

    /// <summary>Breathes, so that the eye finds it.</summary>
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
