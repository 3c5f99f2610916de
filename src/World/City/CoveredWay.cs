using System.Numerics;

namespace ZarnWorld;

/// <summary>A stretch of road under a roof. Its lamps only shine for those below it.</summary>
/// <param name="Heading">Along the road, in degrees.</param>
/// <param name="Inside">In the stretch's own coordinates.</param>
/// <param name="Lamps">In the stretch's own coordinates.</param>
public sealed record CoveredWay(Vector3 Foot, float Heading, Bounds Inside, Vector3[] Lamps)
{
    public static IReadOnlyList<CoveredWay> All => [HillTunnel.Inside, Underpass.Inside];
}
