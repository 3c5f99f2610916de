using Rigwork.AI;
using static ZarnStudios.GamePlayManager;

namespace ZarnStudios;

/// <summary>Marks an area where drifting counts.</summary>
public sealed class DriftZone : Component;

/// <summary>Rewards for passing a point at speed.</summary>
public sealed class SpeedTrap : Component
{
    public sealed class SpeedClass
    {
        /// <summary>In km/h.</summary>
        public int minSpeed;

        public GPRewardClass[] reward = [];
    }

    public SpeedClass[] speedArray = [];
}

/// <summary>Rewards for the average speed along a stretch of road.</summary>
public sealed class SpeedZone : Component
{
    public sealed class SpeedClass
    {
        /// <summary>In km/h.</summary>
        public int averageSpeed;

        public GPRewardClass[] reward = [];
    }

    /// <summary>In km/h.</summary>
    public int minSpeed;

    /// <summary>In km/h.</summary>
    public int requiredSpeed;

    public SpeedClass[] speedArray = [];
    public VehicleAIPath? aiPath;
}
