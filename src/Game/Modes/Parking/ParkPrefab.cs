namespace ZarnStudios;

/// <summary>One parking level: at the root of its template.</summary>
public sealed partial class ParkPrefab : Component
{
    [Authored] public ParkClass parkClass = new();

    public sealed class ParkClass
    {
        /// <summary>The number of the car to park.</summary>
        public int carID;
        /// <summary>Seconds.</summary>
        public int parkTime;
        /// <summary>One more fails the level.</summary>
        public int totalCrash;
        public int bodyColor;
        public Transform[] parkSpawnPoints = [];
        /// <summary>Experience, then cash.</summary>
        public GamePlayManager.GPRewardClass[] reward0 = [];
        public GamePlayManager.GPBonusRewardClass[] bonusReward0 = [];
        public ParkWall[] parkWall = [];
        public ParkCenterCollider? parkCenterCollider;
    }
}
