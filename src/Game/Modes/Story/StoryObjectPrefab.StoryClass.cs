using Rigwork.AI;
using static ZarnStudios.GamePlayManager;

namespace ZarnStudios;

public sealed partial class StoryObjectPrefab
{
    public sealed class StoryClass
    {
        [Authored]
        public MissionDesign design = null!;

        /// <summary>Spawn points, by the player's number in the match. Empty if the mission starts at the wheel.</summary>
        public Transform[] characterSpawnTransform = [];

        /// <summary>Where the player's car waits.</summary>
        public Transform? carPosition;

        /// <summary>Barriers that close the roads until the player has reached the goal in the building.</summary>
        public SceneObject[] roadBarriers = [];

        public List<SceneObject> copsTransformList = [];
        public List<SceneObject> friendsTransformList = [];
        public List<SceneObject> copCarTransformList = [];

        /// <summary>The escape route.</summary>
        public VehicleAIPath? aiPath;

        public GPRewardClass[] easyReward = [];
        public GPRewardClass[] mediumReward = [];
        public GPRewardClass[] hardReward = [];
        public GPBonusRewardClass[] bonusEasyReward = [];
        public GPBonusRewardClass[] bonusMediumReward = [];
        public GPBonusRewardClass[] bonusHardReward = [];

        /// <summary>The mission's finish at the easy difficulty. Inactive until it's needed.</summary>
        public Transform? finishEasyTransform;

        public Transform? finishMediumTransform;
        public Transform? finishHardTransform;
        public Transform? easyPoliceTriggerTransform;
        public Transform? mediumPoliceTriggerTransform;
        public Transform? hardPoliceTriggerTransform;

        public bool StartsAtWheel => characterSpawnTransform.Length == 0;

        /// <param name="difficulty">0 (easy), 1 (medium) or 2 (hard). Any other value pays nothing.</param>
        public GPRewardClass[] RewardsOf(int difficulty) =>
            difficulty switch
            {
                0 => easyReward,
                1 => mediumReward,
                2 => hardReward,
                _ => [],
            };

        public GPBonusRewardClass[] BonusesOf(int difficulty) =>
            difficulty switch
            {
                0 => bonusEasyReward,
                1 => bonusMediumReward,
                2 => bonusHardReward,
                _ => [],
            };

        public Transform? FinishOf(int difficulty) =>
            difficulty switch
            {
                0 => finishEasyTransform,
                1 => finishMediumTransform,
                _ => finishHardTransform,
            };

        public Transform? PoliceTriggerOf(int difficulty) =>
            difficulty switch
            {
                0 => easyPoliceTriggerTransform,
                1 => mediumPoliceTriggerTransform,
                _ => hardPoliceTriggerTransform,
            };
    }
}
