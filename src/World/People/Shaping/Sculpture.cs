using System.Numerics;

namespace ZarnWorld;

/// <summary>A piece of a figure before it becomes a mesh: a solid, and the lines that separate its colors.</summary>
sealed class Sculpture(string name, Func<Vector3, float> solid, Bounds within)
{
    /// <summary>A line on the surface. Where its distance is negative, the surface gets another dye or is removed.</summary>
    public readonly record struct Line(Func<Vector3, float> Distance, Predicate<byte> On, byte Becomes);

    /// <summary>Index that stands for no dye: the area is removed.</summary>
    public const byte Gone = 255;

    public string Name { get; } = name;
    public Func<Vector3, float> Solid { get; } = solid;
    public Bounds Within { get; } = within;

    /// <summary>Initial distance between vertices, in meters.</summary>
    public float Cell { get; init; } = 0.006f;

    public int Triangles { get; init; } = 2000;

    /// <summary>The first dye covers everything until a line changes it.</summary>
    public List<Dye> Dyes { get; init; } = [];

    public List<Line> Lines { get; } = [];

    /// <summary>A nearby shape that shades this one.</summary>
    public Func<Vector3, float>? Shade { get; init; }

    /// <summary>How far open edges are turned inward, in meters, to give cloth a thickness.</summary>
    public float Hem { get; init; }

    /// <summary>
    /// Whether the piece covers something that would poke through its simplified levels of detail. Those are made thicker.
    /// </summary>
    public bool MustCover { get; init; }

    /// <summary>Size, in meters, below which dents don't affect the lighting.</summary>
    public float Softness { get; init; } = 0.0015f;

    /// <summary>Remaining share of light in the deepest folds.</summary>
    public float Darkest { get; init; } = 0.45f;

    /// <summary>Changes the normals used for lighting: stylized faces are lit more smoothly than they are shaped.</summary>
    public Func<Vector3, Vector3, Vector3>? Facing { get; init; }

    /// <summary>The only bone that moves the piece, or null for all bones.</summary>
    public string? Bone { get; init; }

    public Func<Vector3, Color>? Tint { get; init; }

    /// <summary>Whether the piece has facial expressions.</summary>
    public bool HasFace { get; init; }

    /// <summary>Cuts along the line, and dyes the side where the distance to the line is negative.</summary>
    public Sculpture Paint(Dye dye, Func<Vector3, float> line, Predicate<byte>? on = null)
    {
        var index = Dyes.IndexOf(dye);
        if (index < 0)
        {
            index = Dyes.Count;
            Dyes.Add(dye);
        }
        Lines.Add(new(line, on ?? (static _ => true), (byte)index));
        return this;
    }

    /// <summary>Adds a stripe. Its edges are cut one after the other, so that it can be narrower than the mesh's triangles.</summary>
    /// <param name="distance">Distance across the stripe, zero in its middle.</param>
    public Sculpture Stripe(Dye dye, Func<Vector3, float> distance, float half, Func<Vector3, float>? within = null)
    {
        // Give the stripe its own dye until both edges are cut.
        var inner = (byte)Dyes.Count;
        Dyes.Add(dye);
        Lines.Add(new(p => MathF.Max(distance(p) - half, within?.Invoke(p) ?? -1f), static on => on == 0, inner));
        Lines.Add(new(p => distance(p) + half, on => on == inner, 0));
        return this;
    }

    /// <summary>Removes the side where the distance to the line is negative.</summary>
    public Sculpture CutAway(Func<Vector3, float> line)
    {
        Lines.Add(new(line, static _ => true, Gone));
        return this;
    }
}
