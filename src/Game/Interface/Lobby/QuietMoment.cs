using Nimbo;
using Nimbo.UI;
using PanelEnum = ZarnStudios.GamePlayUIManager.PanelEnum;

namespace ZarnStudios;

/// <summary>
/// Opens waiting windows one by one, as soon as the player is in the garage and nothing else is open. Messages are shown during the
/// tutorial, too: they may say why a drive has ended.
/// </summary>
public sealed class QuietMoment : Component
{
    static WindowQueue Queue => NimboModule.Get<WindowQueue>();

    /// <summary>
    /// Whether the player is on a page where rewards are claimed, and no window is open. On other pages, an interruption could close an
    /// online room.
    /// </summary>
    static bool IsInGarage =>
        GamePlayUIManager.Instance is { IsDestroyed: false, gameStarted: false }
        && GamePlayUIManager.panelEnum is PanelEnum.Garage or PanelEnum.Inventory or PanelEnum.Goals or PanelEnum.Rewards
        && CustomizationManager.Instance is { IsDestroyed: false, IsGarageReady: true }
        && !UIView.HasOpenWindow;

    /// <summary>Whether rewards can be shown: the player is in the garage with nothing in front of it, and the tutorial is over.</summary>
    public static bool IsNow =>
        IsInGarage
        && PrefManager._Instance.Alive()?.GetTutorialLevel() == TutorialLevel.Over
        && GamePlayUIManager.Instance!.topPanel.Alive() is { } bar
        && Game.Current.Interface.CanReach(bar.settingsButton.SceneObject);

    protected override void OnEnabled() =>
        Queue.IsPlaying = static () => GamePlayUIManager.Instance is { IsDestroyed: false, gameStarted: true };

    protected override void OnFrame()
    {
        if (Queue.HasMessage && IsInGarage)
            Queue.OpenNextMessage();
        else if (Queue.HasWindow && IsNow)
            Queue.OpenNext();
    }
}
