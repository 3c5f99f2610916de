using System.Numerics;

namespace ZarnWorld;

/// <summary>A stretch of road under a roof. Its lamps are lit only while the player is inside.</summary>
/// <param name="Heading">Along the road, in degrees.</param>
/// <param name="Inside">Interior, in local space.</param>
/// <param name="Lamps">Positions, in local space.</param>
public sealed record CoveredWay(Vector3 Foot, float Heading, Bounds Inside, Vector3[] Lamps)
{
    public static IReadOnlyList<CoveredWay> All => [HillTunnel.Inside, Underpass.Inside];
}
