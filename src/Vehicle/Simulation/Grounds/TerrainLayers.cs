using System.Runtime.InteropServices;

namespace Rigwork.Core;

/// <summary>
/// Terrain with several surfaces on one collider. A grid of samples holds the share of each layer; the <see cref="VehicleGroundMapper"/>
/// maps the layers to grounds.
/// </summary>
public sealed class TerrainLayers : Component
{
    /// <summary>Extent along x and z, in meters, starting at the object's position.</summary>
    public Vector2 size = new(100f);

    /// <summary>Share of each layer, indexed by sample along z, sample along x, and layer.</summary>
    [Authored]
    public float[,,] weights = new float[0, 0, 0];

    public int LayerCount => weights.GetLength(2);

    /// <summary>Returns the share of each layer at the nearest sample. Empty if there are no samples.</summary>
    public ReadOnlySpan<float> WeightsAt(Vector3 worldPosition)
    {
        if (weights.Length == 0)
            return [];
        var offset = worldPosition - Transform.Position;
        var (z, x) = (Sample(offset.Z / size.Y, 0), Sample(offset.X / size.X, 1));
        return MemoryMarshal.CreateReadOnlySpan(ref weights[z, x, 0], LayerCount);
    }

    int Sample(float share, int side) => Math.Clamp((int)MathF.Round(share * weights.GetLength(side)), 0, weights.GetLength(side) - 1);
}
