using System.Collections;

namespace ZarnStudios;

/// <summary>Parking challenges.</summary>
public partial class ParkModeManager : Component
{
    public static ParkModeManager? Instance;

    public int crashCount, tmpCrashCount;
    public int parkIndex;

    public virtual IEnumerator Hide() { yield break; }
}
