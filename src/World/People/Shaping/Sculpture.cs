using System.Numerics;

namespace ZarnWorld;

/// <summary>One piece of a person before it is a mesh: a solid, and the lines that part its colours.</summary>
sealed class Sculpture(string name, Func<Vector3, float> solid, Bounds within)
{
    /// <summary>Below the line the surface gets another dye, or goes.</summary>
    public readonly record struct Line(Func<Vector3, float> Distance, Predicate<byte> On, byte Becomes);

    /// <summary>Not a dye: what lies there isn't kept.</summary>
    public const byte Gone = 255;

    public string Name { get; } = name;
    public Func<Vector3, float> Solid { get; } = solid;
    public Bounds Within { get; } = within;

    /// <summary>Metres between the corners at first.</summary>
    public float Cell { get; init; } = 0.006f;
    public int Triangles { get; init; } = 2000;

    /// <summary>The first one is everywhere until a line changes it.</summary>
    public List<Dye> Dyes { get; init; } = [];
    public List<Line> Lines { get; } = [];

    /// <summary>What stands near and takes its light away.</summary>
    public Func<Vector3, float>? Shade { get; init; }

    /// <summary>Open edges turn inwards by so much, metres: cloth has a thickness.</summary>
    public float Hem { get; init; }

    /// <summary>It lies on something else, which would look through where its plainer forms are flatter: those are made thicker.</summary>
    public bool MustCover { get; init; }

    /// <summary>Dents smaller than this don't break the light, metres.</summary>
    public float Softness { get; init; } = 0.0015f;

    /// <summary>Share of the light that is left in the deepest folds.</summary>
    public float Darkest { get; init; } = 0.45f;

    /// <summary>Turns the way that light finds a place facing: drawn faces are smoother than they are shaped.</summary>
    public Func<Vector3, Vector3, Vector3>? Facing { get; init; }

    /// <summary>Hangs on this bone alone.</summary>
    public string? Bone { get; init; }
    public Func<Vector3, Color>? Tint { get; init; }

    /// <summary>It can smile and close its eyes.</summary>
    public bool HasFace { get; init; }

    /// <summary>Cuts along the line and dyes the side where it is negative.</summary>
    public Sculpture Paint(Dye dye, Func<Vector3, float> line, Predicate<byte>? on = null)
    {
        var place = Dyes.IndexOf(dye);
        if (place < 0)
        {
            place = Dyes.Count;
            Dyes.Add(dye);
        }
        Lines.Add(new(line, on ?? (static _ => true), (byte)place));
        return this;
    }

    /// <summary>A stripe that may be finer than the net: its edges are cut one after the other.</summary>
    /// <param name="place">Across the stripe; its middle is where this is zero.</param>
    public Sculpture Stripe(Dye dye, Func<Vector3, float> place, float half, Func<Vector3, float>? within = null)
    {
        // Marked with a dye of its own until both edges are cut.
        var inner = (byte)Dyes.Count;
        Dyes.Add(dye);
        Lines.Add(new(p => MathF.Max(place(p) - half, within?.Invoke(p) ?? -1f), static on => on == 0, inner));
        Lines.Add(new(p => place(p) + half, on => on == inner, 0));
        return this;
    }

    /// <summary>What lies where the line is negative goes.</summary>
    public Sculpture CutAway(Func<Vector3, float> line)
    {
        Lines.Add(new(line, static _ => true, Gone));
        return this;
    }
}
