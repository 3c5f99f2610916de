using System.Collections;

namespace ZarnStudios;

/// <summary>Career races.</summary>
public partial class RaceModeManager : Component
{
    public static RaceModeManager? Instance;

    /// <summary>Three rivals, then the player.</summary>
    [Runtime] public List<SpawnedCarClass> spawnedRaceCars = [];
    /// <summary>The player's car and the rivals', once they stand on the grid.</summary>
    [Runtime] public SceneObject? carGO;
    [Runtime] public List<SceneObject> raceCars = [];
    /// <summary>The races by their index; each three are the easy, medium and hard one of a place.</summary>
    [Authored] public RaceButton[] raceButtonArray = [];
    /// <summary>The race that is set up; none outside a race.</summary>
    [Runtime] public RacePrefab? racePrefab;
    /// <summary>The career race to run.</summary>
    public int raceIndex;
    /// <summary>Among the finishers, from 0.</summary>
    [Runtime] public int playerRaceIndex;

    public virtual IEnumerator Hide() { yield break; }

    /// <summary>One car of the race.</summary>
    public sealed class SpawnedCarClass
    {
        public Transform? spawnedRaceCars;
        public RacePrefab.VehiclesClass? vehiclesClass;
    }

    /// <summary>One row of the career.</summary>
    public sealed class RaceButton
    {
        public RacePrefab? racePrefabArray;
    }
}
