using System.Numerics;
using Nimbo;
using Nimbo.Core;
using Nimbo.UI;

namespace ZarnStudios;

/// <summary>
/// A message in the lobby chat. Players can edit and delete their own; clicking somebody else's opens that player's card.
/// </summary>
public sealed class MessageObjectUI : Component, IScrollableItem<ChannelMessage>
{
    const float HeadHeight = 36f;
    const float FontSize = 26f;
    const float MarginX = 14f;
    const float Gap = 6f;
    const float ButtonSize = 46f;

    /// <summary>Dark, because the edit box has a light background.</summary>
    static readonly Color m_defaultTextColor = new(0.1960784f, 0.1960784f, 0.1960784f);

    [Authored]
    public TextLabel nameText = null!;

    [Authored]
    public TextLabel MessageText = null!;

    [Authored]
    public TextLabel timeText = null!;

    [Authored]
    public Button EditButton = null!;

    [Authored]
    public Button DeleteButton = null!;

    [Authored]
    public Button ConfirmCancelButton = null!;

    [Authored]
    public Button UpdateButton = null!;

    [Authored]
    public InputField MessageInputField = null!;

    /// <summary>Only visible on the player's own messages.</summary>
    [Authored]
    public SceneObject Controls = null!;

    [Runtime]
    ChannelMessage? m_chatMessage;

    [Runtime]
    bool isEdited;

    static IVoiceChat Chat => Game.Current.Outside.VoiceChat!;

    protected override void OnEnabled()
    {
        Hear(EditButton.OnClick, () => EnableEditMode(true));
        Hear(ConfirmCancelButton.OnClick, () => EnableEditMode(false));
        Hear(DeleteButton.OnClick, () => _ = Ask(message => Chat.Delete(message.Channel, message.Id)));
        Hear(UpdateButton.OnClick, Update);
        Hear(MessageInputField.OnSubmitted, _ => Update());
    }

    public void Display(ChannelMessage message)
    {
        isEdited = m_chatMessage?.Id == message.Id && (isEdited || m_chatMessage.Text != message.Text);
        m_chatMessage = message;
        nameText.Text = message.SenderName == "" ? Localization.Text("System") : message.SenderName;
        nameText.Color = ChatColorFactory.GetProfileColor(message.SenderId);
        nameText.RectOf().SetSize(nameText.PreferredSize.X, HeadHeight);
        var time = TimeZoneInfo.ConvertTimeFromUtc(message.Time, Game.Current.Clock.TimeZone).Localized();
        timeText.Text = isEdited && !message.IsDeleted ? Localization.Text("(Edited)") + " " + time : time;
        timeText.RectOf().AnchoredPosition = new(MarginX + nameText.RectOf().Size.X + 16f, 0f);
        MessageText.Text = LobbyChat.TextOf(message);
        (MessageText.FontSize, MessageText.Color) = message.IsDeleted ? (Sizes.Caption, Palette.Muted) : (FontSize, Palette.Text);
        Controls.SetActive(message is { IsOwn: true, IsDeleted: false });
        EditButton.Interactable = message.Text is not null;
        EnableEditMode(false);
    }

    void EnableEditMode(bool isEditMode)
    {
        MessageInputField.SetSilently(isEditMode ? m_chatMessage!.Text ?? "" : "");
        MessageInputField.SceneObject.SetActive(isEditMode);
        UpdateButton.SceneObject.SetActive(isEditMode);
        ConfirmCancelButton.SceneObject.SetActive(isEditMode);
        EditButton.SceneObject.SetActive(!isEditMode);
        DeleteButton.SceneObject.SetActive(!isEditMode);
        MessageText.SceneObject.SetActive(!isEditMode);
        if (isEditMode)
            Game.Current.Interface.Focused = MessageInputField;
        var list = Transform.Parent!.GetComponent<LayoutGroup>()!;
        var width = list.RectOf().Size.X - list.Padding.X - list.Padding.Z - 2f * MarginX;
        this.Sized(0f, HeadHeight + Gap + (isEditMode ? Sizes.SmallButtonHeight : MessageText.HeightWithin(width)));
    }

    /// <summary>Closes the field at once. If the change is refused, the field opens again with the text that the player has typed.</summary>
    async void Update()
    {
        var (edited, text) = (m_chatMessage!.Id, MessageInputField.Text);
        EnableEditMode(false);
        if (await Ask(message => Chat.Edit(message.Channel, message.Id, text)) || IsDestroyed || !IsActiveAndEnabled)
            return;
        if (m_chatMessage.Id != edited)
            return; // The row shows another message now.
        EnableEditMode(true);
        MessageInputField.SetSilently(text);
    }

    /// <summary>Returns whether the request has succeeded. If not, the player reads why.</summary>
    async Task<bool> Ask(Func<ChannelMessage, Task> request)
    {
        try
        {
            await request(m_chatMessage!);
            return true;
        }
        catch (ChatRefusal refusal)
        {
            LobbyChat.ShowRefusal(refusal);
            return false;
        }
    }

    public void OpenCard()
    {
        if (m_chatMessage is { IsOwn: false } message)
            new PopupViewer().ShowUserInfo(message.SenderId);
    }

    internal static void Build(RectTransform root)
    {
        var line = root.SceneObject.AddComponent<MessageObjectUI>();
        var ground = Kit.Fill(root, "Ground", Palette.Raised with { A = 0f }, 8f).Filling();
        Kit.Clickable(ground).Calls(line, nameof(OpenCard));
        line.nameText = Kit.Text(ground, "", Sizes.Caption, "Name", isBold: true).At(0f, 1f, MarginX);
        line.timeText = Kit.Text(ground, "", 19f, "Time", color: Palette.Muted).Sized(300f, HeadHeight).At(0f, 1f);
        line.MessageText = Kit.Text(ground, "", FontSize, "Text").Filling(MarginX, 0f, MarginX, HeadHeight);
        line.MessageText.Alignment = TextAlignment.TopLeft;
        line.nameText.ReadsMarkup = false;
        line.MessageText.ReadsMarkup = false;
        line.nameText.Wraps = false;
        line.timeText.Wraps = false;

        var input = Kit.Input(ground, "", limit: ChatView.MaxMessageLength, name: "Edit box").Filling(MarginX, 0f, MarginX, HeadHeight);
        ((Image)input.TargetGraphic!).Color = Palette.Text;
        input.Label!.Color = m_defaultTextColor;
        line.MessageInputField = input;

        var controls = Kit.Row(ground, "Controls", 4f);
        controls.RectOf().Pin(Vector2.One, new(-MarginX, 4f), new(2f * ButtonSize + 4f, ButtonSize));
        controls.Alignment = TextAlignment.Right;
        line.Controls = controls.SceneObject;
        line.EditButton = Choice(Icons.Edit, "Edit");
        line.DeleteButton = Choice(Icons.Trash, "Delete");
        line.UpdateButton = Choice(Icons.Check, "Update");
        line.ConfirmCancelButton = Choice(Icons.Cross, "Cancel");

        Button Choice(Sprite icon, string name) => Kit.IconButton(controls, icon, name, ButtonStyle.Quiet, ButtonSize);
    }
}
