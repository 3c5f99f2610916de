namespace ZarnStudios;

/// <summary>The end of a lost story mission: try again, perhaps better equipped, or leave.</summary>
public sealed class MissionFailedLastPanel : UISubPanel
{
    [Authored] public Button tapToContinueButton = null!, restartButton = null!;

    protected override void OnEnabled()
    {
        Hear(tapToContinueButton.OnClick, () => Leave(again: false));
        Hear(restartButton.OnClick, () => Leave(again: true));
    }

    /// <summary>Offers who fights on foot an advantage that he doesn't have yet, by chance a rifle or armour.</summary>
    public void Init()
    {
        this.ComeIn();
        if (ResetManager.Instance is not { IsDestroyed: false, resetStory: false } reset || StoryModeManager.IsAtWheelOnly) return;
        var isArmour = Game.Random.Next(2) == 1;
        if (isArmour ? !reset.west : !reset.rifle)
            Events.Common.PopupPanelShowed.Call(isArmour ? PopupPanel.PopUpEnum.advWest : PopupPanel.PopUpEnum.advRifle);
    }

    static void Leave(bool again)
    {
        if (ResetManager.Instance.Alive() is { } reset) reset.LeaveMission(again);
    }

    public static MissionFailedLastPanel Add(Component canvas)
    {
        var page = Kit.Fill(canvas, "Mission failed", Palette.BackLow with { A = 0.85f }).Filling();
        page.SceneObject.AddComponent<CanvasGroup>();
        Kit.Text(page, "MISSION FAILED", 92f, "Title", isBold: true, alignment: TextAlignment.Middle, frame: "<i>{0}</i>")
            .Sized(1600f, 120f)
            .At(0.5f, 0.5f, 0f, 120f);
        var leave = Kit.Button(page, "CONTINUE", name: "Leave mission").Sized(440f, 104f).At(0.5f, 0f, -240f, Sizes.Edge);
        var again = Kit.Button(page, "AGAIN", ButtonStyle.Accent, Icons.Refresh, "Restart mission").Sized(440f, 104f)
            .At(0.5f, 0f, 240f, Sizes.Edge).AsMain();
        return page.SceneObject.AddComponent<MissionFailedLastPanel>(p => (p.tapToContinueButton, p.restartButton) = (leave, again));
    }
}
