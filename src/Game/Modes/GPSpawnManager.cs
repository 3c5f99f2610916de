namespace ZarnStudios;

/// <summary>Where players and their cars come into the game world, by their number in the match.</summary>
public sealed class GPSpawnManager : Component
{
    public static GPSpawnManager? Instance;

    public Transform[] characterSpawnTransform = [], characterOnlineCustomSpawnTransform = [], characterOpenWorldTransform = [];
    public Transform[] vehicleSpawnTransform = [], vehicleOpenWorldTransform = [];

    protected override void OnCreated() => Instance = this;

    /// <summary>For a player on foot; none where the world has no places for the mode.</summary>
    public static Transform? PlaceOf(GamePlayManager.GameModeEnum mode, int player)
    {
        if (!Instance) return null;
        var places = mode switch
        {
            GamePlayManager.GameModeEnum.custom => Instance.characterOnlineCustomSpawnTransform,
            GamePlayManager.GameModeEnum.openworld => Instance.characterOpenWorldTransform,
            _ => Instance.characterSpawnTransform,
        };
        return player < places.Length ? places[player] : null;
    }
}
