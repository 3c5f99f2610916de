using System.Numerics;

namespace ZarnWorld;

/// <summary>Cuts the lower body into its panels, lamps and openings.</summary>
public static class BodyCuts
{
    /// <summary>Half the width of the gap between two panels, in meters.</summary>
    const float HalfGap = 0.004f;

    /// <summary>Distance from the middle of a gap, in meters, within which the paint is shaded.</summary>
    const float ShadedTo = 0.015f;

    /// <summary>Share of the light that is lost at the rim of a gap.</summary>
    const float RimShade = 0.45f;

    public static void CutPatch(Skin skin, PatchData patch, int corners = 0)
    {
        Vector2[] outline;
        if (patch.Round is { } round)
            outline = Circle(
                round,
                corners > 0
                    ? corners
                    : round[2] switch
                    {
                        < 0.03f => 10,
                        < 0.06f => 14,
                        _ => 20,
                    }
            );
        else
            outline = [.. patch.Outline.Select(p => new Vector2(p[0], p[1]))];
        outline = CounterClockwise(outline);
        if (patch.Frame > 0f)
            CutPatch(
                skin,
                new()
                {
                    On = patch.On,
                    Finish = Finish.Trim,
                    Outline = ToData(Inset(outline, -patch.Frame)),
                }
            );
        Predicate<SkinTriangle> where = patch.On switch
        {
            PatchPlace.Front => t => t.Zone == (byte)Zone.Front,
            PatchPlace.Rear => t => t.Zone == (byte)Zone.Rear,
            PatchPlace.Side => t => t.Zone is (byte)Zone.Front or (byte)Zone.Rear && skin.Vertices[t.A].Normal.X > 0.5f,
            _ => t => t.Zone is (byte)Zone.Top or (byte)Zone.Roof,
        };
        Func<SkinVertex, Vector2> flat = patch.On switch
        {
            PatchPlace.Front or PatchPlace.Rear => v => new(v.Chart.X, v.Position.Y),
            PatchPlace.Side => v => new(v.Position.Z, v.Position.Y),
            _ => v => new(v.Position.X, v.Position.Z),
        };
        const byte Marked = 64;
        skin.CutOutline(where, flat, outline, t => t with { Finish = (byte)patch.Finish, Panel = (byte)(t.Panel | Marked) });
        if (patch.Sink != 0f)
        {
            var inward = patch.On switch
            {
                PatchPlace.Front => -Vector3.UnitZ,
                PatchPlace.Rear => Vector3.UnitZ,
                PatchPlace.Side => -Vector3.UnitX,
                _ => -Vector3.UnitY,
            };
            skin.Sink(t => (t.Panel & Marked) != 0, inward * patch.Sink, new(0, 0, 0, (byte)Finish.Trim, 0, (byte)Zone.Inside));
        }
        skin.Mark(t => (t.Panel & Marked) != 0, t => t with { Panel = (byte)(t.Panel & ~Marked) });
        if (patch.Bars > 0)
            Bars(skin, where, flat, outline, patch);
        if (patch.Eyes > 0)
            Eyes(skin, patch, outline);
        // A large round headlamp gets a dark ring and a visible bulb.
        if (patch is not { Finish: Finish.HeadLamp, Round: [var x, var y, > 0.06f and var radius] } || corners > 0)
            return;
        CutPatch(
            skin,
            new()
            {
                On = patch.On,
                Finish = Finish.DecalDark,
                Round = [x, y, radius * 0.94f],
            },
            16
        );
        CutPatch(
            skin,
            new()
            {
                On = patch.On,
                Finish = Finish.HeadLamp,
                Round = [x, y, radius * 0.80f],
            },
            14
        );
        CutPatch(
            skin,
            new()
            {
                On = patch.On,
                Finish = Finish.Chrome,
                Round = [x, y, radius * 0.30f],
            },
            8
        );
    }

    static void Eyes(Skin skin, PatchData patch, Vector2[] outline)
    {
        const float Edge = 0.011f;
        const float OfHeight = 0.36f;
        var glass = Inset(outline, Edge);
        CutPatch(
            skin,
            new()
            {
                On = patch.On,
                Finish = Finish.DecalDark,
                Outline = ToData(glass),
            }
        );
        var (left, right) = (glass.Min(p => p.X), glass.Max(p => p.X));
        for (var i = 0; i < patch.Eyes; i++)
        {
            var x = float.Lerp(left, right, (i + 0.75f) / (patch.Eyes + 0.5f));
            var (low, high) = (float.MaxValue, float.MinValue);
            for (var corner = 0; corner < glass.Length; corner++)
            {
                var (a, b) = (glass[corner], glass[(corner + 1) % glass.Length]);
                if (a.X > x == b.X > x)
                    continue;
                var y = float.Lerp(a.Y, b.Y, (x - a.X) / (b.X - a.X));
                low = MathF.Min(low, y);
                high = MathF.Max(high, y);
            }
            CutPatch(
                skin,
                new()
                {
                    On = patch.On,
                    Finish = patch.Finish,
                    Round = [x, (low + high) / 2f, (high - low) * OfHeight],
                },
                8
            );
        }
    }

    /// <summary>Returns a convex outline with its sides moved inward, or outward for a negative distance.</summary>
    static Vector2[] Inset(Vector2[] outline, float by)
    {
        var result = new Vector2[outline.Length];
        for (var i = 0; i < outline.Length; i++)
        {
            var (before, here) = (outline[(i + outline.Length - 1) % outline.Length], outline[i]);
            var after = outline[(i + 1) % outline.Length];
            var (from, to) = (Vector2.Normalize(here - before), Vector2.Normalize(after - here));
            var (left, nextLeft) = (new Vector2(-from.Y, from.X), new Vector2(-to.Y, to.X));
            result[i] = here + (left + nextLeft) * (by / (1f + Vector2.Dot(left, nextLeft)));
        }
        return result;
    }

    static float[][] ToData(Vector2[] outline) => [.. outline.Select(p => new[] { p.X, p.Y })];

    static void Bars(Skin skin, Predicate<SkinTriangle> where, Func<SkinVertex, Vector2> flat, Vector2[] outline, PatchData patch)
    {
        var (low, high) = (outline.Min(p => p.Y), outline.Max(p => p.Y));
        var (left, right) = (MathF.Max(outline.Min(p => p.X), 0f), outline.Max(p => p.X));
        for (var i = 1; i <= patch.Bars; i++)
        {
            var part = i / (patch.Bars + 1f);
            Func<SkinVertex, float> distance = patch.AreBarsUpright
                ? v => flat(v).X - float.Lerp(left, right, part)
                : v => flat(v).Y - float.Lerp(low, high, part);
            Gap(
                skin,
                t => where(t) && t.Finish == (byte)patch.Finish && IsWithin(flat, skin, t, outline),
                distance,
                patch.BarWidth / 2,
                patch.BarFinish
            );
        }
    }

    static bool IsWithin(Func<SkinVertex, Vector2> flat, Skin skin, SkinTriangle t, Vector2[] outline)
    {
        var middle = (flat(skin.Vertices[t.A]) + flat(skin.Vertices[t.B]) + flat(skin.Vertices[t.C])) / 3f;
        for (var i = 0; i < outline.Length; i++)
        {
            var (a, b) = (outline[i], outline[(i + 1) % outline.Length]);
            if ((b.X - a.X) * (middle.Y - a.Y) - (b.Y - a.Y) * (middle.X - a.X) < 0f)
                return false;
        }
        return true;
    }

    static Vector2[] Circle(float[] round, int corners)
    {
        return
        [
            .. Enumerable
                .Range(0, corners)
                .Select(i =>
                    new Vector2(round[0], round[1])
                    + round[2] * new Vector2(MathF.Cos(i * MathF.Tau / corners), MathF.Sin(i * MathF.Tau / corners))
                ),
        ];
    }

    static Vector2[] CounterClockwise(Vector2[] outline)
    {
        var area = 0f;
        for (var i = 0; i < outline.Length; i++)
        {
            var (a, b) = (outline[i], outline[(i + 1) % outline.Length]);
            area += a.X * b.Y - a.Y * b.X;
        }
        if (area < 0f)
            Array.Reverse(outline);
        return outline;
    }

    /// <summary>Cuts an opening into the top below the cabin and closes it with a tub.</summary>
    public static void OpenCabin(Skin skin, CarShape shape, Vector2[] foot)
    {
        const float Overlap = 0.045f;
        // Above the wheels the floor is higher, to clear the wheel wells.
        OpenTop(
            skin,
            v => DistanceToFoot(foot, new(v.Position.X, v.Position.Z)) + Overlap,
            z =>
                MathF.Max(
                    MathF.Max(shape.CabinFloor, shape.FloorAt(1f, z) + 0.05f),
                    shape.DistanceToArch(0f, z) < 0.04f ? shape.Data.Wheels.Radius + shape.ArchRadius + 0.02f : 0f
                ),
            Finish.Interior
        );
    }

    /// <summary>Cuts the bed of a pickup truck into the body.</summary>
    public static void OpenBed(Skin skin, BedData bed)
    {
        var corners = new Func<SkinVertex, float>[]
        {
            v => v.Position.X - bed.HalfWidth,
            v => v.Position.Z - bed.Front,
            v => bed.Rear - v.Position.Z,
        };
        var outside = GapAround(skin, t => t.Zone == (byte)Zone.Top, corners);
        OpenTop(skin, outside, _ => bed.Floor, Finish.Trim);
    }

    static void OpenTop(Skin skin, Func<SkinVertex, float> outside, Func<float, float> floorAt, Finish finish)
    {
        skin.Cut(t => t.Zone == (byte)Zone.Top, outside, t => t with { Panel = byte.MaxValue });
        var edges = skin.OpenEdges(t => t.Panel == byte.MaxValue).ConvertAll(e => (e.To, e.From));
        skin.Remove(t => t.Panel == byte.MaxValue);
        var like = new SkinTriangle(0, 0, 0, (byte)finish, 0, (byte)Zone.Inside);
        var lower = skin.Extrude(edges, v => v.Position with { Y = MathF.Min(floorAt(v.Position.Z), v.Position.Y - 0.02f) }, like);
        skin.Extrude(lower, v => v.Position with { X = 0f }, like);
    }

    static float DistanceToFoot(Vector2[] foot, Vector2 point)
    {
        var nearest = float.MaxValue;
        var isInside = false;
        for (var i = 0; i + 1 < foot.Length; i++)
        {
            var (a, b) = (foot[i], foot[i + 1]);
            var along = b - a;
            var t = Math.Clamp(Vector2.Dot(point - a, along) / MathF.Max(along.LengthSquared(), 1e-9f), 0f, 1f);
            nearest = MathF.Min(nearest, Vector2.DistanceSquared(point, a + along * t));
            if (a.Y > point.Y != b.Y > point.Y && point.X < a.X + (point.Y - a.Y) / (b.Y - a.Y) * along.X)
                isInside = !isInside;
        }
        return isInside ? -MathF.Sqrt(nearest) : MathF.Sqrt(nearest);
    }

    /// <summary>
    /// Cuts a gap around the area inside several lines. Where two lines meet, the surface is first cut along their bisector, so that the
    /// corner is crisp.
    /// </summary>
    /// <returns>The signed distance to the area, negative inside it.</returns>
    public static Func<SkinVertex, float> GapAround(Skin skin, Predicate<SkinTriangle> where, params Func<SkinVertex, float>[] lines)
    {
        const float NearCorner = 0.18f;
        for (var i = 0; i < lines.Length; i++)
        for (var j = i + 1; j < lines.Length; j++)
        {
            var (a, b) = (lines[i], lines[j]);
            skin.Cut(t => where(t) && IsNear(t, a) && IsNear(t, b), v => a(v) - b(v), t => t);
        }
        Gap(skin, where, Outside);
        return Outside;

        float Outside(SkinVertex v)
        {
            var max = float.MinValue;
            foreach (var line in lines)
                max = MathF.Max(max, line(v));
            return max;
        }

        bool IsNear(SkinTriangle t, Func<SkinVertex, float> line)
        {
            foreach (var corner in new[] { t.A, t.B, t.C })
                if (MathF.Abs(line(skin.Vertices[corner])) > NearCorner)
                    return false;
            return true;
        }
    }

    /// <summary>Cuts a gap along the line where <paramref name="distance"/> is zero.</summary>
    public static void Gap(
        Skin skin,
        Predicate<SkinTriangle> where,
        Func<SkinVertex, float> distance,
        float halfWidth = HalfGap,
        Finish finish = Finish.Gap
    )
    {
        Strip(skin, where, distance, halfWidth, finish);
        if (finish != Finish.Gap)
            return;
        Strip(skin, t => t.Finish == (byte)Finish.Paint && where(t), distance, ShadedTo, Finish.GapSide, snaps: false);
        foreach (var t in skin.Triangles)
            if (t.Finish == (byte)finish)
                foreach (var corner in (ReadOnlySpan<int>)[t.A, t.B, t.C])
                    skin.Vertices[corner] = skin.Vertices[corner] with { Shade = RimShade };
    }

    static void Strip(
        Skin skin,
        Predicate<SkinTriangle> where,
        Func<SkinVertex, float> distance,
        float halfWidth,
        Finish finish,
        bool snaps = true
    )
    {
        const byte Marked = 64;
        skin.Cut(where, v => distance(v) - halfWidth, t => t with { Panel = (byte)(t.Panel | Marked) }, snaps);
        skin.Cut(t => (t.Panel & Marked) != 0, v => -halfWidth - distance(v), t => t with { Finish = (byte)finish }, snaps);
        skin.Mark(t => (t.Panel & Marked) != 0, t => t with { Panel = (byte)(t.Panel & ~Marked) });
    }

    /// <summary>Whether the triangle has the body's color, including the shaded rims of gaps.</summary>
    public static bool IsPainted(SkinTriangle t) => (Finish)t.Finish is Finish.Paint or Finish.GapSide;
}
