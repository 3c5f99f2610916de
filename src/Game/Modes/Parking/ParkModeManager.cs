using System.Collections;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Parking challenges.</summary>
public partial class ParkModeManager : Component
{
    public static ParkModeManager? Instance;

    /// <summary>Seconds.</summary>
    [Runtime] public float remainingTime, totalTime;
    [Runtime] public bool started;
    public int crashCount, tmpCrashCount;
    /// <summary>The player's car.</summary>
    [Runtime] public Vehicle? carGo;
    /// <summary>The levels by their index.</summary>
    [Authored] public ParkClass[] parkClass = [];
    /// <summary>The level that is set up; none outside parking.</summary>
    [Runtime] public ParkPrefab? parkPrefab;
    public int parkIndex, parkDifficult;

    public virtual IEnumerator Hide() { yield break; }

    /// <summary>One row of the levels.</summary>
    public sealed class ParkClass
    {
        public ParkPrefab? parkobject;
    }
}
