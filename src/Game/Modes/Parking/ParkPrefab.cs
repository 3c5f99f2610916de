namespace ZarnStudios;

/// <summary>One parking level: at the root of its template.</summary>
public sealed class ParkPrefab : Component
{
    [Authored]
    public ParkClass parkClass = new();

    /// <summary>Edges of the bay that the car touches.</summary>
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
