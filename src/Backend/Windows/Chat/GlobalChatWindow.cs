namespace Nimbo.UI;

/// <summary>The public chats, each in its own tab.</summary>
public sealed class GlobalChatWindow : Component
{
    [Authored]
    public ChatView ChatUI = null!;

    [Authored]
    public ChatTab[] Tabs = [];

    [Runtime]
    public INimboChat NimboChat { get; private set; } = null!;

    [Runtime]
    public ChatTitle SelectedChat { get; private set; }

    [Runtime]
    public ChatInstance? ActiveChat { get; private set; }

    protected override void OnCreated()
    {
        NimboChat = NimboModule.Get<NimboChatModule>();
        foreach (var tab in Tabs)
            tab.SetSelectAction(OnTitleSelected);
    }

    protected override void OnEnabled()
    {
        NimboChat.SetRegion(Localization.CurrentCode); // Regional chats are divided by language.
        Open(SelectedChat);
    }

    void OnTitleSelected(string title) => Open(Enum.Parse<ChatTitle>(title, ignoreCase: true));

    void Open(ChatTitle title)
    {
        SelectedChat = title;
        ChatUI.Dispose();
        ActiveChat = NimboChat.GetOrCreateChat(title);
        ChatUI.Init(ActiveChat);
    }

    public void Close() => SceneObject.SetActive(false);

    internal static void Build(RectTransform root)
    {
        const float tabsHeight = 76f;
        var page = Kit.SidePage(root, "CHAT");
        string[] titles = [.. Enum.GetNames<ChatTitle>()];
        var toggles = Kit.Tabs(page.Content, titles);
        toggles[0].Transform.Parent!.GetComponent<RectTransform>()!.Pin(new(0f, 1f), new(28f, 0f), new(900f, 68f));
        var chat = ChatView.Add(Kit.Area(page.Content, "Room").Filling(0f, 0f, 0f, tabsHeight), ChatDisplayMode.TEXT_MODE);
        var tabs = toggles.Select((toggle, i) => toggle.SceneObject.AddComponent<ChatTab>(t => t.TabObject = titles[i])).ToArray();
        page.Back.Calls(root.SceneObject.AddComponent<GlobalChatWindow>(w => (w.ChatUI, w.Tabs) = (chat, tabs)), nameof(Close));
    }
}
