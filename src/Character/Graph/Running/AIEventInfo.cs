namespace ZarnCharacter.Graph;

/// <summary>Defines the values that each event carries, in order.</summary>
public static class AIEventInfo
{
    static readonly ValueDesc[] position = [new("Position", ValueType.Vector3)];
    static readonly ValueDesc[] someone = [new("Object", ValueType.SceneObject)];
    static readonly ValueDesc[] hit =
    [
        new("Position", ValueType.Vector3),
        new("Normal", ValueType.Vector3),
        new("Attacker", ValueType.SceneObject),
    ];
    static readonly ValueDesc[] sound = [new("Position", ValueType.Vector3), new("Object", ValueType.SceneObject)];
    static readonly ValueDesc[] report =
    [
        new("Target", ValueType.SceneObject),
        new("Position", ValueType.Vector3),
        new("Is Visible", ValueType.Boolean),
        new("Sender", ValueType.SceneObject),
    ];

    public static IReadOnlyList<ValueDesc> ValuesOf(AIEvent type) =>
        type switch
        {
            AIEvent.GetHit => hit,
            AIEvent.HearEnemySound => sound,
            AIEvent.Investigate or AIEvent.Search => position,
            AIEvent.HearFriendTarget => report,
            AIEvent.Dead
            or AIEvent.FriendDead
            or AIEvent.EnemyDead
            or AIEvent.Resurrected
            or AIEvent.FriendResurrected
            or AIEvent.EnemyResurrected
            or (>= AIEvent.Spawned and <= AIEvent.EnemySpawned) => someone,
            _ => [],
        };
}
