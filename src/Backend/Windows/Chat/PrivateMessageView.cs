namespace Nimbo.UI;

/// <summary>A chat in a window; with one other player: what he writes counts as read as long as it is open.</summary>
public sealed class PrivateMessageView : Component
{
    [Authored]
    public ChatView ChatView = null!;

    /// <summary>Says with whom; a part of another window needs none.</summary>
    public TextLabel? Title;

    /// <summary>Empty for a group's chat.</summary>
    [Runtime]
    public string UserID { get; private set; } = "";

    static INimboChat NimboChat => NimboModule.Get<NimboChatModule>();

    public void Setup(string userID) => Open(NimboChat.GetOrCreatePrivateChatWithProfile(userID));

    /// <summary>In place of the chat that was open.</summary>
    internal void Open(IChat chat)
    {
        ChatView.Dispose();
        UserID = chat.PrivateChatMembers.FirstOrDefault(member => member != NimboModule.Get<NimboProfileModule>().ProfileID) ?? "";
        ChatView.Init(chat);
        CountAsRead();
        chat.OnNewMessage.AddListener(message =>
        {
            if (message.Sender?.ProfileID == UserID)
                CountAsRead();
        });
        SayWithWhom();
    }

    void SayWithWhom()
    {
        if (Title)
            Title.Say("CHAT");
        ChatView.WriteTo(null);
        var asked = UserID;
        if (asked == "")
            return;
        NimboModule
            .Get<NimboProfileModule>()
            .GetProfileDetail(new() { ProfileID = asked }, answer =>
            {
                if (!answer.IsSuccess || IsDestroyed || asked != UserID)
                    return;
                if (Title)
                    Title.Text = $"<i>{ChatUtils.AsTyped(answer.DisplayName)}</i>";
                ChatView.WriteTo(answer.DisplayName);
            });
    }

    protected override void OnDisabled()
    {
        CountAsRead();
        UserID = "";
    }

    void CountAsRead()
    {
        if (UserID != "")
            NimboChat.ClearDialogBadgeWithProfile(UserID, null);
    }

    public void Close() => SceneObject.SetActive(false);

    internal static void Build(RectTransform root)
    {
        var page = Kit.SidePage(root, "CHAT");
        var chat = ChatView.Add(page.Content, ChatDisplayMode.BUBBLE_MODE);
        page.Back.Calls(root.SceneObject.AddComponent<PrivateMessageView>(v => (v.ChatView, v.Title) = (chat, page.Title)), nameof(Close));
    }
}
