using System.Numerics;
using System.Runtime.CompilerServices;

namespace ZarnCharacter.Graph;

/// <summary>
/// A buffer for a search for covers, without an allocation. Each search needs its own, because a check of one cover may start another
/// search.
/// </summary>
[InlineArray(MaxCovers)]
struct CoverBuffer
{
    const int MaxCovers = 64;

    Cover? first;

    public static ReadOnlySpan<Cover> Find(Vector3 position, float radius, Span<Cover?> buffer) =>
        buffer[..Cover.Find(position, radius, buffer)]!;
}
