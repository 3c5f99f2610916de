using System.Numerics;
using System.Runtime.CompilerServices;

namespace ZarnCharacter.Graph;

/// <summary>
/// Stack buffer for the results of a cover search, which avoids an allocation. Checking a result may start another search, so each search
/// needs its own buffer.
/// </summary>
[InlineArray(MaxCovers)]
struct CoverBuffer
{
    const int MaxCovers = 64;

    Cover? first;

    public static ReadOnlySpan<Cover> Find(Vector3 position, float radius, Span<Cover?> buffer) =>
        buffer[..Cover.Find(position, radius, buffer)]!;
}
