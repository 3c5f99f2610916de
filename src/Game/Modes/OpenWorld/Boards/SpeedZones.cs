using Rigwork.AI;
using static ZarnStudios.GamePlayManager;

namespace ZarnStudios;

/// <summary>Marks a place where sliding is to count.</summary>
public sealed class DriftZone : Component;

/// <summary>What passing a place at speed is to pay.</summary>
public sealed class SpeedTrap : Component
{
    public sealed class SpeedClass
    {
        /// <summary>km/h.</summary>
        public int minSpeed;
        public GPRewardClass[] reward = [];
    }

    public SpeedClass[] speedArray = [];
}

/// <summary>What the average speed along a stretch is to pay.</summary>
public sealed class SpeedZone : Component
{
    public sealed class SpeedClass
    {
        /// <summary>km/h.</summary>
        public int averageSpeed;
        public GPRewardClass[] reward = [];
    }

    /// <summary>km/h.</summary>
    public int minSpeed,
        requiredSpeed;
    public SpeedClass[] speedArray = [];
    public VehicleAIPath? aiPath;
}
