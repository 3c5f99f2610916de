using Nimbo;
using Nimbo.UI;
using PanelEnum = ZarnStudios.GamePlayUIManager.PanelEnum;

namespace ZarnStudios;

/// <summary>Opens waiting windows one by one, as soon as the player is in the garage and nothing else is open.</summary>
public sealed class QuietMoment : Component
{
    static WindowQueue Queue => NimboModule.Get<WindowQueue>();

    /// <summary>
    /// Whether the player is on a page where rewards are claimed, with nothing in front of it. On other pages, an interruption could close
    /// an online room.
    /// </summary>
    public static bool IsNow =>
        GamePlayUIManager.Instance is { IsDestroyed: false, gameStarted: false } pages
        && GamePlayUIManager.panelEnum is PanelEnum.Garage or PanelEnum.Inventory or PanelEnum.Goals or PanelEnum.Rewards
        && CustomizationManager.Instance is { IsDestroyed: false, IsGarageReady: true }
        && PrefManager._Instance.Alive()?.GetTutorialLevel() == TutorialLevel.Over
        && !UIView.HasOpenWindow
        && pages.topPanel.Alive() is { } bar
        && Game.Current.Interface.CanReach(bar.settingsButton.SceneObject);

    protected override void OnEnabled() =>
        Queue.IsPlaying = static () => GamePlayUIManager.Instance is { IsDestroyed: false, gameStarted: true };

    protected override void OnFrame()
    {
        if (!Queue.IsEmpty && IsNow)
            Queue.OpenNext();
    }
}
