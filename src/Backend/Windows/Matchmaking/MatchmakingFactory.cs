namespace Nimbo.UI;

public sealed class MatchmakingFactory : IMatchmakingFactory
{
    public MatchmakingPrefabs Prefabs { get; } = NimboScriptable.Get<MatchmakingPrefabs>();

    public SceneObject SpawnMatchmakingResult(NimboMatchmakingQueue queue)
    {
        if (queue.Mode == MatchmakingMode.Team)
            return UIView.ShowWindow(Prefabs.TeamPreview);
        return UIView.ShowWindow(queue.IsDuel() ? Prefabs.DuelPreview : Prefabs.SinglePreview);
    }
}
