using System.Numerics;
using System.Runtime.CompilerServices;

namespace ZarnCharacter.Graph;

/// <summary>
/// A buffer for a search for covers, without an allocation. Each search needs its own, because a check of one cover may start another
/// search.
/// </summary>
[InlineArray(MostCovers)]
struct CoverFinds
{
    const int MostCovers = 64;

    Cover? first;

    public static ReadOnlySpan<Cover> At(Vector3 place, float radius, Span<Cover?> room) => room[..Cover.Find(place, radius, room)]!;
}
