namespace ZarnStudios;

/// <summary>A parking level, at the root of its template.</summary>
public sealed class ParkPrefab : Component
{
    [Authored]
    public ParkClass parkClass = new();

    /// <summary>Number of the bay's edges that the car touches.</summary>
    [Runtime]
    public int collidedCount;

    protected override void OnFrame()
    {
        collidedCount = 0;
        foreach (var wall in parkClass.parkWall)
            if (wall.collided)
                collidedCount++;
        if (parkClass.parkCenterCollider)
            parkClass.parkCenterCollider.othersCollided = collidedCount == 0;
    }

    public sealed class ParkClass
    {
        /// <summary>Number of the car to park.</summary>
        public int carID;

        /// <summary>Time limit, in seconds.</summary>
        public int parkTime;

        /// <summary>Number of crashes allowed. One more fails the level.</summary>
        public int totalCrash;

        public int bodyColor;
        public Transform[] parkSpawnPoints = [];

        /// <summary>Rewards for the level: experience first, then cash.</summary>
        public GamePlayManager.GPRewardClass[] reward0 = [];

        public GamePlayManager.GPBonusRewardClass[] bonusReward0 = [];
        public ParkWall[] parkWall = [];
        public ParkCenterCollider? parkCenterCollider;
    }
}
