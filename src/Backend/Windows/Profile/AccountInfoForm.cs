namespace Nimbo.UI;

/// <summary>The player's account: his name, which he can change, and by what the service knows him.</summary>
public sealed partial class AccountInfoForm : Component
{
    [Authored]
    public TextLabel NicknameLabel = null!,
        PlayfabIDLabel = null!,
        RegistrationLabel = null!,
        EntityIDLabel = null!;

    /// <summary>One of the two shows.</summary>
    [Authored]
    public SceneObject UserNamePanel = null!,
        EditNamePanel = null!;

    [Authored]
    public InputField EditInput = null!;

    [Runtime]
    public IProfile NimboProfile { get; private set; } = null!;

    [Runtime]
    public IAuth Auth { get; private set; } = null!;

    protected override void OnCreated() =>
        (NimboProfile, Auth) = (NimboModule.Get<NimboProfileModule>(), NimboModule.Get<NimboAuthModule>());

    protected override void OnEnabled()
    {
        DisplayUI();
        Hear(NimboProfile.OnDisplayNameUpdated, OnUserNameUpdated);
        NimboProfile.GetAccountInfo(_ =>
        {
            if (IsActiveAndEnabled && !EditNamePanel.ActiveSelf)
                DisplayUI(); // What he types already stays.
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
        Game.Current.Interface.Focused = EditInput;
    }

    void ShowName(bool isEdited)
    {
        UserNamePanel.SetActive(!isEdited);
        EditNamePanel.SetActive(isEdited);
    }

    public void UpdateNickname()
    {
        if (EditInput.Text.Length == 0)
            new PopupViewer().ShowSimplePopup(new("Error", "Invalid inputs"));
        else
            NimboProfile.UpdateDisplayName(EditInput.Text, static answer =>
            {
                if (!answer.IsSuccess)
                    new PopupViewer().ShowFabError(answer.Error!);
            });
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
