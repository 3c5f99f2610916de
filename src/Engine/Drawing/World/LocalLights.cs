using System.Numerics;

namespace ZarnEngine;

/// <summary>Point and spot lights of the current frame, nearest to the viewer first. A set of lights is a bit mask.</summary>
public sealed class LocalLights
{
    /// <summary>Maximum number of lights. A set of lights has one bit for each.</summary>
    public const int Max = 32;

    readonly List<(float Distance, Light Light)> near = [];
    readonly LocalLight[] lights = new LocalLight[Max];

    /// <summary>Set of the street lamps, which light only movable objects.</summary>
    uint streetLamps;

    public int Count { get; private set; }
    public ref readonly LocalLight this[int index] => ref lights[index];

    internal void Gather(IReadOnlyList<Light> all, Vector3 eye, float darkness)
    {
        near.Clear();
        streetLamps = 0;
        for (var i = 0; i < all.Count; i++)
            if (all[i] is { Kind: not LightKind.Sun, Intensity: > 0f } light && (darkness > 0f || !light.IsStreetLamp))
                near.Add((Vector3.Distance(light.Transform.Position, eye) - light.Range, light));
        near.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        Count = Math.Min(near.Count, Max);
        for (var i = 0; i < Count; i++)
        {
            lights[i] = new(near[i].Light, darkness);
            if (near[i].Light.IsStreetLamp)
                streetLamps |= 1u << i;
        }
    }

    internal uint Reaching(in Bounds box, bool mayMove)
    {
        var reaching = 0u;
        for (var i = 0; i < Count; i++)
            if (lights[i].Reaches(box))
                reaching |= 1u << i;
        return mayMove ? reaching : reaching & ~streetLamps;
    }

    /// <summary>Returns the light that smoke receives at a point, in linear color.</summary>
    internal Vector3 At(Vector3 point)
    {
        // Smoke has no surface that faces the lamp, so it receives less light than a wall would.
        const float share = 0.5f;
        var sum = Vector3.Zero;
        for (var i = 0; i < Count; i++)
            sum += lights[i].At(point);
        return sum * share;
    }
}
