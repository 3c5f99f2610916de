namespace ZarnStudios;

/// <summary>
/// How long-lived managers come into being: the first one serves for the whole run; a copy that a scene brings along
/// later destroys its own object.
/// </summary>
static class PersistentManager
{
    public static void Claim<T>(ref T? instance, T candidate)
        where T : Component
    {
        if (instance == null)
            instance = candidate;
        else
            EngineObject.Destroy(candidate.SceneObject);
        Game.Current.Scenes.KeepAcrossLoads(candidate.SceneObject);
    }
}
