using System.Runtime.InteropServices;

namespace Rigwork.Core;

/// <summary>
/// Land of several grounds under one collider: a grid of samples over it says how much of each layer lies where. Which
/// ground a layer is, its <see cref="VehicleGroundMapper"/> knows.
/// </summary>
public sealed class TerrainLayers : Component
{
    /// <summary>Metres along x and z, from the object's position on.</summary>
    public Vector2 size = new(100f);

    /// <summary>Share of each layer, by sample along z, sample along x, and layer.</summary>
    [Authored]
    public float[,,] weights = new float[0, 0, 0];

    public int LayerCount => weights.GetLength(2);

    /// <summary>The nearest sample, a share for each layer; none without samples.</summary>
    public ReadOnlySpan<float> WeightsAt(Vector3 worldPosition)
    {
        if (weights.Length == 0)
            return [];
        var place = worldPosition - Transform.Position;
        var (z, x) = (Sample(place.Z / size.Y, 0), Sample(place.X / size.X, 1));
        return MemoryMarshal.CreateReadOnlySpan(ref weights[z, x, 0], LayerCount);
    }

    int Sample(float share, int side) => Math.Clamp((int)MathF.Round(share * weights.GetLength(side)), 0, weights.GetLength(side) - 1);
}
