namespace ZarnStudios;

/// <summary>The button to continue from a reward that wasn't earned by driving.</summary>
public sealed class RewardContinuePanel : Component
{
    [Authored]
    public Button continueButton = null!;

    protected override void OnEnabled() => Hear(continueButton.OnClick, ContinueButtonClicked);

    public void Open()
    {
        SceneObject.SetActive(true);
        Game.Current.Interface.Focused = continueButton;
    }

    void ContinueButtonClicked()
    {
        if (GamePlayUIManager.Instance)
            GamePlayUIManager.Instance.HideAllGameUI();
        Events.UILobby.GenericRewardContinueButtonClicked.Call();
        SceneObject.SetActive(false);
    }

    public static RewardContinuePanel Add(Component page)
    {
        var area = Kit.Area(page, "Continue reward").Filling();
        var button = LobbyLook.NextButton(area, "CONTINUE").AsBack();
        return area.SceneObject.AddComponent<RewardContinuePanel>(p => p.continueButton = button);
    }
}
