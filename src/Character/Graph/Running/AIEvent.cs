namespace ZarnCharacter.Graph;

/// <summary>Events that a graph can react to.</summary>
public enum AIEvent
{
    /// <summary>A custom trigger defined by the graph's author.</summary>
    Trigger = 0,

    GetHit = 1,
    HearEnemySound = 2,
    NewTarget = 3,
    NoTarget = 4,
    NewTargetPosition = 5,
    Investigate = 6,
    Search = 7,
    TargetVisible = 8,
    TargetInvisible = 9,
    TargetTooClose = 10,
    HearFriendTarget = 11,
    Dead = 12,
    SelfDead = 13,
    TargetDead = 14,
    FriendDead = 15,
    EnemyDead = 16,
    Resurrected = 17,
    SelfResurrected = 18,
    FriendResurrected = 19,
    EnemyResurrected = 20,
    Spawned = 21,
    SelfSpawned = 22,
    FriendSpawned = 23,
    EnemySpawned = 24,
}
