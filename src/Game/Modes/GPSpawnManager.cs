using System.Numerics;

namespace ZarnStudios;

/// <summary>Where players and their cars come into the game world, by their number in the match.</summary>
public sealed class GPSpawnManager : Component
{
    public static GPSpawnManager? Instance;

    public Transform[] characterSpawnTransform = [],
        characterOnlineCustomSpawnTransform = [],
        characterOpenWorldTransform = [];
    public Transform[] vehicleOpenWorldTransform = [];

    protected override void OnCreated() => Instance = this;

    /// <summary>Where the player at this device comes into the city: there it has to stand first.</summary>
    public static Vector3 Beginning =>
        StoryModeManager.Instance.Alive()?.storyObjectPrefab.Alive() is { storyClass: var mission }
            ? (mission.characterSpawnTransform.FirstOrDefault() ?? mission.carPosition!).Position
            : CityStarts.Car(0).Position;

    /// <summary>For a player on foot; none where the world has no places for the mode.</summary>
    public static Transform? PlaceOf(GamePlayManager.GameModeEnum mode, int player)
    {
        if (!Instance)
            return null;
        var places = mode switch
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
        return player < places.Length ? places[player] : null;
    }
}
