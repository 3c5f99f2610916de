namespace Nimbo.UI;

/// <summary>The player's account: name, IDs, and registration date. The player can edit the name.</summary>
public sealed partial class AccountInfoForm : Component
{
    [Authored]
    public TextLabel NicknameLabel = null!;

    [Authored]
    public TextLabel PlayfabIDLabel = null!;

    [Authored]
    public TextLabel RegistrationLabel = null!;

    [Authored]
    public TextLabel EntityIDLabel = null!;

    /// <summary>Shown unless the player is editing the name.</summary>
    [Authored]
    public SceneObject UserNamePanel = null!;

    /// <summary>Shown while the player is editing the name.</summary>
    [Authored]
    public SceneObject EditNamePanel = null!;

    [Authored]
    public InputField EditInput = null!;

    [Runtime]
    public IProfile NimboProfile { get; private set; } = null!;

    [Runtime]
    public IAuth Auth { get; private set; } = null!;

    protected override void OnCreated()
    {
        NimboProfile = NimboModule.Get<NimboProfileModule>();
        Auth = NimboModule.Get<NimboAuthModule>();
    }

    protected override void OnEnabled()
    {
        DisplayUI();
        Hear(NimboProfile.OnDisplayNameUpdated, OnUserNameUpdated);
        NimboProfile.GetAccountInfo(_ =>
        {
            if (IsActiveAndEnabled && !EditNamePanel.ActiveSelf)
                DisplayUI(); // Not while the player is typing.
        });
    }

    public void Close() => SceneObject.SetActive(false);

    public void DisplayUI()
    {
        ShowNickname();
        NicknameLabel.Text = NimboProfile.DisplayName;
        PlayfabIDLabel.Text = NimboProfile.ProfileID;
        EntityIDLabel.Text = NimboProfile.EntityID;
        RegistrationLabel.Text = DateUtils.ToLocalText(NimboProfile.RegistrationDate);
        EditInput.Text = "";
    }

    public void ShowNickname() => ShowName(isEdited: false);

    public void ShowEditName()
    {
        EditInput.Text = NimboProfile.DisplayName;
        ShowName(isEdited: true);
        EditName();
    }

    void ShowName(bool isEdited)
    {
        UserNamePanel.SetActive(!isEdited);
        EditNamePanel.SetActive(isEdited);
    }

    public void UpdateNickname()
    {
        if (EditInput.Text.Length == 0)
            new PopupViewer().ShowSimplePopup(new("Error", "Invalid inputs", EditName));
        else
            NimboProfile.UpdateDisplayName(EditInput.Text, answer =>
            {
                answer.ShowError(EditName);
            });
    }

    void EditName()
    {
        if (!IsDestroyed && EditInput.IsInteractable)
            Game.Current.Interface.Focused = EditInput;
    }

    void OnUserNameUpdated(NimboUpdateDisplayNameResult answer)
    {
        if (!answer.IsSuccess)
            return;
        NicknameLabel.Text = answer.DisplayName;
        ShowNickname();
    }

    public void OnLogout() => Auth.Logout(null);
}
