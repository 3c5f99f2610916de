using System.Collections;

namespace ZarnStudios;

/// <summary>Career races.</summary>
public partial class RaceModeManager : Component
{
    public static RaceModeManager? Instance;

    /// <summary>The career race to run.</summary>
    public int raceIndex;

    public virtual IEnumerator Hide() { yield break; }
}
