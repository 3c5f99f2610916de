using System.Numerics;

namespace ZarnCharacter.Graph;

/// <remarks>What the character notices by itself in each frame.</remarks>
public sealed partial class State
{
    const float DeathCheckSeconds = 0.5f;
    const float CloseHeight = 1f;

    /// <summary>Characters whose death or resurrection this one hasn't seen yet.</summary>
    readonly List<SceneObject> deathCheck = [];

    /// <summary>New characters that this one hasn't seen yet.</summary>
    readonly List<SceneObject> spawnCheck = [];

    AIController[] friends = [];
    BaseActor[] closeEnemies = [];
    int friendCount;
    int closeEnemyCount;

    float deathCheckWait;
    float closeUpdateDelay;
    float targetSearchDelay;
    float visibilityDelay;

    void Perceive()
    {
        var (brain, seconds) = (Brain!, Time.Delta);
        // The target was removed or deactivated, for example because it has gotten into a car.
        if (target is not null && target is not { IsDestroyed: false, ActiveInHierarchy: true })
            UnsetTarget();
        if (deathCheckWait >= 0f)
            deathCheckWait -= seconds;
        if (deathCheck.Count + spawnCheck.Count > 0 && deathCheckWait <= 0f)
        {
            CheckDeathsAndSpawns();
            deathCheckWait = DeathCheckSeconds;
        }
        if (Actor is null or { IsAlive: true })
            TimeAlive += seconds;
        if ((closeUpdateDelay -= seconds) <= 0f)
        {
            UpdateFriendsAndCloseEnemies();
            closeUpdateDelay = RandomBetween(0.4f, 0.8f);
        }
        if (targetSearchDelay >= 0f)
            targetSearchDelay -= seconds;
        if (visibilityDelay >= 0f)
            visibilityDelay -= seconds;
        if (visibilityDelay <= 0f)
        {
            UpdateTargetVisibility(IsTargetVisible);
            visibilityDelay = RandomBetween(0.1f, 0.2f);
        }
        if (brain.SetVeryCloseTargets)
            CheckVeryCloseEnemies();
        if (!Target)
            LookForTarget();
        else if (IsTargetVisible)
            FollowVisibleTarget(seconds);
        else
            WaitForHiddenTarget(seconds);
    }

    static float RandomBetween(float min, float max) => min + Game.Random.NextSingle() * (max - min);

    void FollowVisibleTarget(float seconds)
    {
        MoveTarget(Target!.Transform.Position, 0.01f);
        TargetInvisibleTime = 0f;
        TargetVisibleTime += seconds;
        if (Brain!.TellFriendsAboutTarget && targetSendTimer > Brain.CommunicateDelay)
            SpreadTargetToFriends(Brain.CommunicationDistance);
        targetSendTimer += seconds;
    }

    void WaitForHiddenTarget(float seconds)
    {
        TargetVisibleTime = 0f;
        TargetInvisibleTime += seconds;
        var delay = WasTargetLastSeenNearCover ? Brain!.CoverInvestigationTimer : Brain!.UncoveredInvestigationTimer;
        if (Brain.TriggerInvestigation && !wasInvestigationTriggered && TargetInvisibleTime > delay)
            Feed(AIEvent.Investigate, new Value(TargetPosition));
        if (!Brain.TriggerTargetTooClose || wasTargetTooClose || Vector3.Distance(Position, TargetPosition) > Brain.TargetTooCloseThreshold)
            return;
        Feed(AIEvent.TargetTooClose);
        wasTargetTooClose = true;
    }

    /// <summary>Characters that take no part in fights, such as pedestrians, are nobody's enemies.</summary>
    bool IsEnemy(BaseActor other) => Actor is { } character && other.Side != character.Side && !other.TakesNoPart;

    void LookForTarget()
    {
        TargetVisibleTime = 0f;
        TargetInvisibleTime = 0f;
        if (!Brain!.SetVisibleTargetIfNone || targetSearchDelay > 0f || Actor is not { } character)
            return;
        var distance = character.GetViewDistance(ViewDistance, isAlerted: false);
        var (nearest, nearestDistance) = (default(BaseActor), float.MaxValue);
        var count = AIUtil.FindActors(Position, distance, character);
        foreach (var other in AIUtil.Found[..count])
        {
            var distanceSquared = Vector3.DistanceSquared(other.Transform.Position, Position);
            if (distanceSquared < nearestDistance && IsEnemy(other) && IsInSight(other.TopPosition, distance, SightAllowance))
            {
                nearest = other;
                nearestDistance = distanceSquared;
            }
        }
        if (nearest)
            SetTarget(nearest.SceneObject);
        targetSearchDelay = RandomBetween(0.4f, 0.6f);
    }

    void UpdateFriendsAndCloseEnemies()
    {
        friendCount = 0;
        closeEnemyCount = 0;
        if (Actor is not { } character)
            return;
        var brain = Brain!;
        var close = brain.SetCloseTargetThreshold;
        var looksForEnemies = brain.SetVeryCloseTargets && (!Target || Vector3.Distance(Target!.Transform.Position, Position) > close);
        var count = AIUtil.FindActors(Position, brain.CommunicationDistance, character);
        if (friends.Length < count)
        {
            friends = new AIController[count];
            closeEnemies = new BaseActor[count];
        }
        foreach (var other in AIUtil.Found[..count])
            if (other.Side == character.Side)
            {
                if (AIController.Get(other.SceneObject) is { } friend)
                    friends[friendCount++] = friend;
            }
            else if (
                looksForEnemies
                && IsEnemy(other)
                && (brain.CommunicationDistance < close || Vector3.Distance(other.Transform.Position, Position) <= close)
                && isVisible(other.SceneObject, CloseHeight)
            )
                closeEnemies[closeEnemyCount++] = other;
    }

    void CheckVeryCloseEnemies()
    {
        if (Target is { } thing && Vector3.Distance(thing.Transform.Position, Position) <= Brain!.SetCloseTargetThreshold)
            return;
        var (nearest, nearestDistance) = (default(BaseActor), float.MaxValue);
        for (var i = 0; i < closeEnemyCount; i++)
            if (
                closeEnemies[i] is { IsDestroyed: false, IsAlive: true } enemy
                && Vector3.DistanceSquared(enemy.Transform.Position, Position) is var distanceSquared
                && distanceSquared < nearestDistance
            )
            {
                nearest = enemy;
                nearestDistance = distanceSquared;
            }
        if (nearest)
            SetTarget(nearest.SceneObject);
    }

    void CheckDeathsAndSpawns()
    {
        for (var i = deathCheck.Count - 1; i >= 0; i--)
        {
            if (i >= deathCheck.Count)
                continue;
            var thing = deathCheck[i];
            if (thing && !isVisible(thing, CloseHeight))
                continue;
            deathCheck.RemoveAt(i);
            if (Actors.Get(thing) is { } one)
                Feed(one.IsAlive ? AIEvent.Resurrected : AIEvent.Dead, new Value(thing));
        }
        for (var i = spawnCheck.Count - 1; i >= 0; i--)
        {
            if (i >= spawnCheck.Count)
                continue;
            var thing = spawnCheck[i];
            if (thing && !isVisible(thing, CloseHeight))
                continue;
            spawnCheck.RemoveAt(i);
            if (Actors.Get(thing))
                Feed(AIEvent.Spawned, new Value(thing));
        }
    }
}
