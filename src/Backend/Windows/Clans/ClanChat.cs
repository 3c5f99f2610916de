namespace Nimbo.UI;

/// <summary>The clan's internal chat.</summary>
public sealed class ClanChat : BaseClanScreen
{
    [Authored]
    public ChatView ChatView = null!;

    [Runtime]
    public IProfile Profile { get; private set; } = null!;

    [Runtime]
    public INimboChat Chat { get; private set; } = null!;

    protected override void OnCreated() => (Profile, Chat) = (NimboModule.Get<NimboProfileModule>(), NimboModule.Get<NimboChatModule>());

    public override void Show()
    {
        base.Show();
        LoadChat();
    }

    public void LoadChat() => ChatView.Init(Chat.GetOrCreateGroupChatByID(Profile.ClanID));

    public override void BackHandler()
    {
        ChatView.Dispose();
        base.BackHandler();
    }

    internal static ClanChat Add(Component window) =>
        Add<ClanChat>(window, "CLAN CHAT", static (area, screen) =>
            screen.ChatView = ChatView.Add(area.Filling(), ChatDisplayMode.BUBBLE_MODE)
        );
}
