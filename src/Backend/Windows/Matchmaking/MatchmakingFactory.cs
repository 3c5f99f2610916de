namespace Nimbo.UI;

public sealed class MatchmakingFactory : IMatchmakingFactory
{
    public MatchmakingPrefabs Prefabs { get; } = NimboScriptable.Get<MatchmakingPrefabs>();

    public SceneObject SpawnMatchmakingResult(NimboMatchmakingQueue queue) =>
        UIView.ShowWindow(
            queue.Mode == MatchmakingMode.Team ? Prefabs.TeamPreview
            : queue.IsDuel() ? Prefabs.DuelPreview
            : Prefabs.SinglePreview
        );
}
