using Rigwork.AI;
using Rigwork.Core;

namespace ZarnStudios;

public sealed partial class RacePrefab
{
    /// <summary>What is raced, where, against whom and for what.</summary>
    public sealed class RaceClass
    {
        public string raceNameSTR = "";

        /// <summary>The scenery, switched on when the race is set up.</summary>
        public SceneObject? raceobject;

        /// <summary>Performance points that the career pages ask for.</summary>
        public int PPReqLevel;
        public List<VehiclesClass> otherVehicles = [];

        /// <summary>Multiplies a calm driver's speed: 1.25 asks for all that the rivals' cars hold, before each one's courage.</summary>
        public float rivalsSpeed = VehicleAIPathFollower.Boldest;
        public int lapCount;

        /// <summary>The race's photograph on the career pages, by its name.</summary>
        public string raceRawImage = "";

        /// <summary>The player's comes first, at the back of the grid.</summary>
        public Transform[] raceSpawnPoints = [];
        public TextLabel? countDownTxt;

        /// <summary>Where the cars stand after the finish.</summary>
        public Transform[] finishPoints = [];
        public VehicleAIPath? aiPath,
            aiPathLeft,
            aiPathRight;

        /// <summary>By place: cash first, experience third.</summary>
        public GamePlayManager.GPRewardClass[] reward0 = [],
            reward1 = [],
            reward2 = [],
            reward3 = [];
        public GamePlayManager.GPBonusRewardClass[] bonusReward0 = [],
            bonusReward1 = [],
            bonusReward2 = [],
            bonusReward3 = [];

        /// <summary>In driving order; the first is start and finish.</summary>
        public RaceCheckTrigger[] raceCheckTriggerArray = [];

        /// <summary>A single lap.</summary>
        public bool sprint;

        /// <summary>A circuit of its own, away from the open world.</summary>
        public bool trackRace;

        /// <summary>By place, 0 for the winner's.</summary>
        public GamePlayManager.GPRewardClass[] RewardsOf(int place) =>
            place switch
            {
                0 => reward0,
                1 => reward1,
                2 => reward2,
                3 => reward3,
                _ => [],
            };

        public GamePlayManager.GPBonusRewardClass[] BonusesOf(int place) =>
            place switch
            {
                0 => bonusReward0,
                1 => bonusReward1,
                2 => bonusReward2,
                3 => bonusReward3,
                _ => [],
            };
    }

    /// <summary>One rival with his car.</summary>
    public sealed class VehiclesClass
    {
        public string aiName = "";
        public int aiSpriteID;

        /// <summary>Performance points to show.</summary>
        public string aiPP = "";
        public int level;

        /// <summary>The car's item id.</summary>
        public string otherVehicle = "";

        /// <summary>These replace the offsets of the car's design.</summary>
        public int nitro,
            power;

        /// <summary>0 to 1: the driver's courage.</summary>
        public float handling;
        public int acce;
        public int hood,
            rim,
            rimColor,
            bodyColor,
            skirts,
            FrontBumper,
            RearBumper,
            Wings;

        /// <summary>Gives engine and driver what they have in this race.</summary>
        public void Tune(Vehicle car)
        {
            (car.Behaviour.PowerOffset, car.Behaviour.TorqueOffset) = (power, acce);
            EnginePeaks.Fit(car.Behaviour);
            if (car.GetComponent<VehicleAIPathFollower>() is { } driver)
                driver.courage = handling;
        }
    }
}
