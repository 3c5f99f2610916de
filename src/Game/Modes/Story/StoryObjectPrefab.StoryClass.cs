using Rigwork.AI;
using static ZarnStudios.GamePlayManager;

namespace ZarnStudios;

public sealed partial class StoryObjectPrefab
{
    public sealed class StoryClass
    {
        [Authored]
        public MissionDesign design = null!;

        /// <summary>By the player's number in the match; none in a mission that begins at the wheel.</summary>
        public Transform[] characterSpawnTransform = [];

        /// <summary>Where his car waits.</summary>
        public Transform? carPosition;

        /// <summary>Close the roads until he has what he came for.</summary>
        public SceneObject[] roadBarriers = [];
        public List<SceneObject> copsTransformList = [],
            friendsTransformList = [],
            copCarTransformList = [];

        /// <summary>The way out.</summary>
        public VehicleAIPath? aiPath;
        public GPRewardClass[] easyReward = [],
            mediumReward = [],
            hardReward = [];
        public GPBonusRewardClass[] bonusEasyReward = [],
            bonusMediumReward = [],
            bonusHardReward = [];

        /// <summary>With all that belongs to the difficulty: off until it is played.</summary>
        public Transform? finishEasyTransform,
            finishMediumTransform,
            finishHardTransform;
        public Transform? easyPoliceTriggerTransform,
            mediumPoliceTriggerTransform,
            hardPoliceTriggerTransform;

        public bool StartsAtWheel => characterSpawnTransform.Length == 0;

        /// <param name="difficulty">0 is easy, 2 hard; any other pays nothing.</param>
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
