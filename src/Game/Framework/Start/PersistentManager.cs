namespace ZarnStudios;

/// <summary>
/// Keeps one instance of each long-lived manager for the whole run. Duplicates that a later scene brings along are destroyed.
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
