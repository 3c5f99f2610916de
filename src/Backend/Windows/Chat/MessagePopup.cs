using System.Globalization;

namespace Nimbo.UI;

/// <summary>The actions for a message: view the sender's card, edit or delete the message, or ban the sender from the chat.</summary>
public sealed partial class MessagePopup : Component
{
    const string DefaultBanHours = "3";
    const string DefaultBanReason = "Chat rule violation";

    [Authored]
    public AvatarDrawer Avatar = null!;

    [Authored]
    public TextLabel DisplayName = null!;

    [Authored]
    public TextLabel MessageContent = null!;

    [Authored]
    public InputField EditField = null!;

    [Authored]
    public InputField HoursField = null!;

    [Authored]
    public InputField ReasonField = null!;

    [Authored]
    public SceneObject ViewProfileButton = null!;

    [Authored]
    public SceneObject EditButton = null!;

    [Authored]
    public SceneObject SaveButton = null!;

    [Authored]
    public SceneObject DeleteButton = null!;

    [Authored]
    public SceneObject BanButton = null!;

    [Authored]
    public SceneObject ConfirmBanButton = null!;

    [Authored]
    public SceneObject BanPanel = null!;

    [Runtime]
    public ChatMessage? Message { get; private set; }

    [Runtime]
    public Action<ChatMessage>? ModifyAction { get; private set; }

    [Runtime]
    public IProfile Profile { get; private set; } = null!;

    [Runtime]
    public INimboChat NimboChat { get; private set; } = null!;

    [Runtime]
    public bool IsEditMode { get; private set; }

    [Runtime]
    public bool IsBanMode { get; private set; }

    protected override void OnCreated()
    {
        Profile = NimboModule.Get<NimboProfileModule>();
        NimboChat = NimboModule.Get<NimboChatModule>();
    }

    public void Show(ChatMessage message, Action<ChatMessage>? onModify)
    {
        Message = message;
        ModifyAction = onModify;
        DisplayPopup();
    }

    bool IsMine() => Message is { Target: ChatTarget.DEFAULT, Sender: { } sender } && sender.ProfileID == Profile.ProfileID;

    void DisplayPopup()
    {
        IsEditMode = false;
        IsBanMode = false;
        EditField.SetSilently("");
        EditField.Hidden();
        BanPanel.SetActive(false);
        MessageContent.SceneObject.SetActive(true);

        var (message, isMine) = (Message!, IsMine());
        var writer = message.Target == ChatTarget.DEFAULT ? message.Sender : null;
        var isText = message.ContentType == Nimbo.MessageContent.MESSAGE;
        ViewProfileButton.SetActive(!isMine && writer is not null);
        SaveButton.SetActive(false);
        ConfirmBanButton.SetActive(false);
        EditButton.SetActive(isMine && isText);
        DeleteButton.SetActive(isMine || NimboChat.IsModerator);
        BanButton.SetActive(!isMine && writer is not null && NimboChat.IsModerator);

        if (writer is null)
        {
            DisplayName.Say("System");
            Avatar.DisplayDefaultAvatar();
        }
        else
        {
            DisplayName.Text = writer.DisplayName;
            Avatar.LoadProfileAvatar(writer.ProfileID, writer.Avatar);
        }
        MessageContent.Text = isText ? ChatUtils.GetText(message) : "";
    }

    public void ViewProfile()
    {
        if (Message?.Sender is not { } sender || IsMine())
            return;
        new PopupViewer().ShowUserInfo(sender.ProfileID);
        ClosePopup();
    }

    public void ClosePopup() => SceneObject.SetActive(false);

    /// <summary>Goes back one step: cancels editing or banning, or else closes the pop-up.</summary>
    public void Back()
    {
        if (IsEditMode)
            CancelEditMode();
        else if (IsBanMode)
            CancelBanMode();
        else
            ClosePopup();
    }

    // ---- Editing and deleting ----

    public void EditRequest()
    {
        if (IsBanMode)
            CancelBanMode();
        IsEditMode = true;
        Show(editing: true);
        EditField.SetSilently(Message!.ContentRawData);
        Game.Current.Interface.Focused = EditField;
    }

    public void CancelEditMode()
    {
        IsEditMode = false;
        EditField.SetSilently("");
        Show(editing: false);
    }

    void Show(bool editing)
    {
        EditButton.SetActive(!editing);
        SaveButton.SetActive(editing);
        MessageContent.SceneObject.SetActive(!editing);
        EditField.SceneObject.SetActive(editing);
    }

    public void SaveRequest()
    {
        var message = Message!;
        NimboChat.ChangeMessageText(message.MessageID, message.ChatID, EditField.Text, answer =>
            ApplyChange(message, answer, DisplayPopup)
        );
    }

    public void DeleteRequest()
    {
        var message = Message!;
        NimboChat.DeleteChatMessage(message.MessageID, message.ChatID, answer =>
        {
            // An unclaimed gift returns to the player's inventory.
            if (answer.IsSuccess && message.ContentType == Nimbo.MessageContent.ITEM)
                NimboModule.Get<NimboInventoryModule>().Refresh();
            ApplyChange(message, answer, ClosePopup);
        });
    }

    /// <summary>Applies a change, even if the pop-up already shows another message.</summary>
    void ApplyChange(ChatMessage original, NimboModifyMessageResult answer, Action next)
    {
        if (IsDestroyed)
            return;
        if (answer.ShowError())
            return;
        var onModify = ModifyAction;
        if (Message == original)
        {
            Message = answer.ModifiedMessage!;
            next();
        }
        onModify?.Invoke(answer.ModifiedMessage!);
    }

    // ---- Banning ----

    public void BanRequest()
    {
        if (IsEditMode)
            CancelEditMode();
        IsBanMode = true;
        ShowBan(true);
        HoursField.Text = DefaultBanHours;
        ReasonField.Text = DefaultBanReason;
    }

    public void CancelBanMode()
    {
        IsBanMode = false;
        ShowBan(false);
    }

    void ShowBan(bool banning)
    {
        BanButton.SetActive(!banning);
        ConfirmBanButton.SetActive(banning);
        MessageContent.SceneObject.SetActive(!banning);
        BanPanel.SetActive(banning);
    }

    public void ConfirmBan()
    {
        if (Message is not { Sender: { } sender } message)
            return;
        _ = int.TryParse(HoursField.Text, CultureInfo.InvariantCulture, out var hours);
        NimboChat.BanProfile(sender.ProfileID, message.ChatID, ReasonField.Text, hours, answer =>
        {
            if (IsDestroyed)
                return;
            if (!answer.ShowError() && Message == message)
                ClosePopup();
        });
    }
}
