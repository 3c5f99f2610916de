using System.Numerics;

namespace ZarnWorld;

/// <summary>The elevation of the city: flat at the water, rising to a hill in the northeast.</summary>
public static class CityLand
{
    /// <summary>Height of the sea, in meters.</summary>
    public const float Sea = -1f;

    /// <summary>Height of the quays, in meters.</summary>
    public const float Quay = 3f;

    const float HillHeight = 90f;
    const float HillRadius = 1180f;
    static readonly Vector2 HillTop = new(820f, 860f);

    /// <summary>Height of the highway where it crosses the bay, in meters.</summary>
    const float BridgeHeight = 9f;

    /// <summary>Depth of the land below paved surfaces, in meters.</summary>
    internal const float UnderStreets = 0.14f;

    const float Depth = 9f;

    /// <summary>Height of the streets. It's smooth and ignores water, which the streets cross on bridges.</summary>
    public static float Level(Vector2 position)
    {
        var height = Quay + HillHeight * Ramp(1f - Vector2.Distance(position, HillTop) / HillRadius);
        var offShore = CityMap.OffShore(position);
        return offShore <= 10f ? height : height + (BridgeHeight - Quay) * Ramp((offShore - 10f) / 250f);
    }

    /// <summary>Returns a point at street level, or at this height above it.</summary>
    public static Vector3 On(Vector2 position, float above = 0f) => new(position.X, Level(position) + above, position.Y);

    /// <summary>Returns the rotation of an object with several feet that stands on the slope.</summary>
    public static Quaternion OnSlope(Vector3 foot, float heading)
    {
        const float reach = 1.5f; // In meters.
        var position = new Vector2(foot.X, foot.Z);
        var (sin, cos) = MathF.SinCos(heading * MathF.PI / 180f);
        var (forward, right) = (Along(new(sin, cos)), Along(new(cos, -sin)));
        return Rotations.Look(forward, Vector3.Cross(forward, right));

        Vector3 Along(Vector2 direction) =>
            new(direction.X, (Level(position + direction * reach) - Level(position - direction * reach)) / (2f * reach), direction.Y);
    }

    /// <summary>Rises from 0 to 1 with an even slope between soft ends.</summary>
    static float Ramp(float part)
    {
        const float soft = 0.18f;
        var t = Math.Clamp(part, 0f, 1f);
        var slope = 1f / (1f - soft);
        return t switch
        {
            < soft => slope * t * t / (2f * soft),
            > 1f - soft => 1f - slope * (1f - t) * (1f - t) / (2f * soft),
            _ => slope * (t - soft / 2f),
        };
    }

    /// <summary>Height of the bare ground, with the river and the sea cut into it.</summary>
    public static float Ground(float x, float z)
    {
        var position = new Vector2(x, z);
        var land = Level(position) - UnderStreets + HillsBeyondRing(position);
        var water = MathF.Max(InRiver(position), InSea(position));
        return float.Lerp(land, Sea - Depth, water)
            + CanalFloor * Trench(CitySite.Canal, position, 240f, 0f)
            + BasinFloor * Trench(CitySite.Port, position, 0f, 58f)
            - Underpass.Ditch(position);
    }

    /// <summary>Height of the dry canal's floor relative to the land around it, in meters. Cars can drive in the canal.</summary>
    public const float CanalFloor = -4.2f;

    /// <summary>Height of the floor of the port's basin relative to the land around it, in meters. The basin is full of water.</summary>
    const float BasinFloor = -8f;

    /// <summary>Returns how far a place lies within a ditch through the middle of a site, from 0 to 1.</summary>
    /// <param name="halfLength">Half the length of a ditch from side to side; 0 if it runs from front to back.</param>
    /// <param name="halfDepth">Half the length of a ditch from front to back; 0 if it runs from side to side.</param>
    static float Trench(CitySite site, Vector2 position, float halfLength, float halfDepth)
    {
        const float halfFloor = 4f;
        const float slope = 8f;
        const float ends = 26f;
        var from = position - site.Middle;
        if (from.LengthSquared() > 300f * 300f)
            return 0f;
        var (sin, cos) = MathF.SinCos(site.Heading * MathF.PI / 180f);
        var (right, back) = (MathF.Abs(cos * from.X - sin * from.Y), MathF.Abs(sin * from.X + cos * from.Y));
        var (across, along, half) = halfLength > 0f ? (back, right, halfLength) : (right, back, halfDepth);
        return Math.Clamp((halfFloor + slope - across) / slope, 0f, 1f)
            * Math.Clamp((half - along) / (halfLength > 0f ? ends : 6f), 0f, 1f);
    }

    static float InRiver(Vector2 position) => Math.Clamp((CityMap.InRiver(position) - 1f) / 7f, 0f, 1f);

    /// <summary>Quays drop off steeply; the beach is shallow.</summary>
    static float InSea(Vector2 position)
    {
        var offShore = CityMap.OffShore(position);
        if (offShore <= 0f)
            return 0f;
        var column = CityMap.BlockAt(position).Column;
        var isQuay = column >= 0 && column < CityMap.Columns && CityMap.At(column, 0) != District.Beach;
        return isQuay ? Math.Clamp((offShore - 1f) / 7f, 0f, 1f) : Math.Clamp((offShore - 8f) / 190f, 0f, 1f);
    }

    /// <summary>Height of the natural hills beyond the ring.</summary>
    static float HillsBeyondRing(Vector2 position)
    {
        const float from = 60f;
        const float over = 260f;
        const float height = 34f;
        var outside = CityRing.Outside(position);
        return outside < from
            ? 0f
            : Ramp((outside - from) / over) * height * (0.5f + Noise.Layers(position.X / 260f, position.Y / 260f, 4, seed: 40));
    }
}
