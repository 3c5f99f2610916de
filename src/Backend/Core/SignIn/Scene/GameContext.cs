using Nimbo.UI;

namespace Nimbo;

/// <summary>Opens the backend layer's game window.</summary>
public sealed class GameContext : Component
{
    protected override void OnStart() => UIView.ShowWindow(NimboScriptable.Get<CommonPrefabs>().GameContext);
}
