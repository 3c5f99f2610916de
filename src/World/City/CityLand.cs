using System.Numerics;

namespace ZarnWorld;

/// <summary>How high the city lies: level at the water, rising to a hill in the north-east.</summary>
public static class CityLand
{
    /// <summary>The height of the sea, and of the quays above it, metres.</summary>
    public const float Sea = -1f,
        Quay = 3f;
    const float HillHeight = 90f,
        HillRadius = 1180f;
    static readonly Vector2 HillTop = new(820f, 860f);

    /// <summary>How high the motorway crosses the bay.</summary>
    const float OverSea = 9f;

    /// <summary>Land lies so far below what is paved, metres.</summary>
    internal const float UnderStreets = 0.14f;
    const float Depth = 9f;

    /// <summary>Where streets lie; smooth, and it knows no water: what crosses that is a bridge.</summary>
    public static float Level(Vector2 place)
    {
        var height = Quay + HillHeight * Ramp(1f - Vector2.Distance(place, HillTop) / HillRadius);
        var offShore = CityMap.OffShore(place);
        return offShore <= 10f ? height : height + (OverSea - Quay) * Ramp((offShore - 10f) / 250f);
    }

    /// <summary>A place on the streets' level, or so many metres above it.</summary>
    public static Vector3 On(Vector2 place, float above = 0f) => new(place.X, Level(place) + above, place.Y);

    /// <summary>How something with several feet stands on the ground.</summary>
    public static Quaternion OnSlope(Vector3 foot, float heading)
    {
        const float reach = 1.5f; // metres
        var place = new Vector2(foot.X, foot.Z);
        var (sin, cos) = MathF.SinCos(heading * MathF.PI / 180f);
        var (forward, right) = (Along(new(sin, cos)), Along(new(cos, -sin)));
        return Rotations.Look(forward, Vector3.Cross(forward, right));

        Vector3 Along(Vector2 way) => new(way.X, (Level(place + way * reach) - Level(place - way * reach)) / (2f * reach), way.Y);
    }

    /// <summary>0 to 1 with an even slope between soft ends.</summary>
    static float Ramp(float part)
    {
        const float soft = 0.18f;
        var t = Math.Clamp(part, 0f, 1f);
        var slope = 1f / (1f - soft);
        return t < soft ? slope * t * t / (2f * soft)
            : t > 1f - soft ? 1f - slope * (1f - t) * (1f - t) / (2f * soft)
            : slope * (t - soft / 2f);
    }

    /// <summary>The bare ground, with river and sea cut into it.</summary>
    public static float Ground(float x, float z)
    {
        var place = new Vector2(x, z);
        var land = Level(place) - UnderStreets + Wilds(place);
        var water = MathF.Max(InRiver(place), InSea(place));
        return float.Lerp(land, Sea - Depth, water)
            + CanalFloor * Trench(CitySite.Canal, place, 240f, 0f)
            + BasinFloor * Trench(CitySite.Port, place, 0f, 58f)
            - Underpass.Ditch(place);
    }

    /// <summary>How deep the dry canal is, to drive in; and a basin of the port, full of water.</summary>
    public const float CanalFloor = -4.2f;
    const float BasinFloor = -8f;

    /// <summary>0 to 1: how far within a ditch across or along the middle of a site.</summary>
    /// <param name="halfLength">To the site's sides, or to its front and back; 0 for the one that it doesn't run along.</param>
    static float Trench(CitySite site, Vector2 place, float halfLength, float halfDepth)
    {
        const float halfFloor = 4f,
            slope = 8f,
            ends = 26f;
        var from = place - site.Middle;
        if (from.LengthSquared() > 300f * 300f)
            return 0f;
        var (sin, cos) = MathF.SinCos(site.Heading * MathF.PI / 180f);
        var (right, back) = (MathF.Abs(cos * from.X - sin * from.Y), MathF.Abs(sin * from.X + cos * from.Y));
        var (across, along, half) = halfLength > 0f ? (back, right, halfLength) : (right, back, halfDepth);
        return Math.Clamp((halfFloor + slope - across) / slope, 0f, 1f)
            * Math.Clamp((half - along) / (halfLength > 0f ? ends : 6f), 0f, 1f);
    }

    static float InRiver(Vector2 place) => Math.Clamp((CityMap.InRiver(place) - 1f) / 7f, 0f, 1f);

    /// <summary>Quays fall off steeply, the beach runs out flat.</summary>
    static float InSea(Vector2 place)
    {
        var offShore = CityMap.OffShore(place);
        if (offShore <= 0f)
            return 0f;
        var column = CityMap.BlockAt(place).Column;
        var isQuay = column >= 0 && column < CityMap.Columns && CityMap.At(column, 0) != District.Beach;
        return isQuay ? Math.Clamp((offShore - 1f) / 7f, 0f, 1f) : Math.Clamp((offShore - 8f) / 190f, 0f, 1f);
    }

    /// <summary>Beyond the ring the land is nobody's.</summary>
    static float Wilds(Vector2 place)
    {
        const float from = 60f,
            over = 260f,
            height = 34f;
        var outside = CityRing.Outside(place);
        return outside < from
            ? 0f
            : Ramp((outside - from) / over) * height * (0.5f + Noise.Layers(place.X / 260f, place.Y / 260f, 4, seed: 40));
    }
}
