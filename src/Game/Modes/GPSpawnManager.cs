using System.Numerics;

namespace ZarnStudios;

/// <summary>Spawn points for players and their cars in the game world, by the player's number in the match.</summary>
public sealed class GPSpawnManager : Component
{
    public static GPSpawnManager? Instance;

    public Transform[] characterSpawnTransform = [];
    public Transform[] characterOnlineCustomSpawnTransform = [];
    public Transform[] characterOpenWorldTransform = [];
    public Transform[] vehicleOpenWorldTransform = [];

    protected override void OnCreated() => Instance = this;

    /// <summary>Position where the local player enters the city. Everything near it loads first.</summary>
    public static Vector3 Beginning =>
        StoryModeManager.Instance.Alive()?.storyObjectPrefab.Alive() is { storyClass: var mission }
            ? (mission.characterSpawnTransform.FirstOrDefault() ?? mission.carPosition!).Position
            : CityStarts.Car(0).Position;

    /// <summary>Returns the spawn point for a player on foot, or null if the world has none for this mode and player number.</summary>
    public static Transform? PlaceOf(GamePlayManager.GameModeEnum mode, int player)
    {
        if (!Instance)
            return null;
        var spawnPoints = mode switch
        {
            GamePlayManager.GameModeEnum.story => StoryModeManager
                .Instance.Alive()
                ?.storyObjectPrefab.Alive()
                ?.storyClass.characterSpawnTransform
                ?? [],
            GamePlayManager.GameModeEnum.custom => Instance.characterOnlineCustomSpawnTransform,
            GamePlayManager.GameModeEnum.openworld => Instance.characterOpenWorldTransform,
            _ => Instance.characterSpawnTransform,
        };
        return player < spawnPoints.Length ? spawnPoints[player] : null;
    }
}
