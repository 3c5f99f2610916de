namespace ZarnStudios;

/// <summary>
/// Joins the lobby's channel after signing in, and switches between the newest lines on the garage page and the full chat. Tells the
/// service how much the player currently sees, so it fetches no more than that.
/// </summary>
public sealed class LobbyScreenUI : Component
{
    public const string Channel = "lobbyChannel";

    [Authored]
    public Button LogoutButton = null!;

    [Authored]
    public Button openChatButton = null!;

    [Authored]
    public Button hideChatButton = null!;

    /// <summary>The full chat.</summary>
    [Authored]
    public SceneObject LobbyScreen = null!;

    /// <summary>The newest lines on the garage page.</summary>
    [Authored]
    public SceneObject mainChatScreen = null!;

    /// <summary>Content of the full chat for players who have joined.</summary>
    [Authored]
    public SceneObject Joined = null!;

    /// <summary>Content of the full chat for players who have left.</summary>
    [Authored]
    public SceneObject LoginScreen = null!;

    [Authored]
    public Image ConnectionIndicatorDot = null!;

    [Authored]
    public TextLabel ConnectionIndicatorText = null!;

    static IVoiceChat? Chat => Game.Current.Outside.VoiceChat;

    protected override void OnCreated()
    {
        Show(ChatConnection.Connected);
        ShowState(isLoggedIn: false);
        if (Chat is not { } chat)
            return;
        chat.LoggedIn += OnUserLoggedIn;
        chat.LoggedOut += OnUserLoggedOut;
        chat.ConnectionChanged += Show;
    }

    protected override void OnDestroyed()
    {
        if (Chat is not { } chat)
            return;
        chat.LoggedIn -= OnUserLoggedIn;
        chat.LoggedOut -= OnUserLoggedOut;
        chat.ConnectionChanged -= Show;
    }

    protected override void OnEnabled()
    {
        Hear(openChatButton.OnClick, OpenChatPanel);
        Hear(hideChatButton.OnClick, HideChatPanel);
        Hear(LogoutButton.OnClick, LogoutOfChatServiceAsync);
        HideChatPanel();
    }

    protected override void OnDisabled()
    {
        if (LobbyScreen)
            LobbyScreen.SetActive(false);
        if (Chat is { } chat)
            chat.Attention = ChatAttention.None;
    }

    public void OpenChatPanel() => Switch(isWhole: true);

    public void HideChatPanel() => Switch(isWhole: false);

    void Switch(bool isWhole)
    {
        if (Chat is { } chat)
            chat.Attention = isWhole ? ChatAttention.Full : ChatAttention.Glance;
        LobbyScreen.SetActive(isWhole);
        mainChatScreen.SetActive(!isWhole && Chat is not null);
    }

    async void OnUserLoggedIn()
    {
        ShowState(isLoggedIn: true);
        Show(ChatConnection.Connected);
        await Chat!.JoinTextChannel(Channel);
    }

    void OnUserLoggedOut()
    {
        ShowState(isLoggedIn: false);
        HideChatPanel();
    }

    void ShowState(bool isLoggedIn)
    {
        Joined.SetActive(isLoggedIn);
        LogoutButton.SceneObject.SetActive(isLoggedIn);
        LoginScreen.SetActive(!isLoggedIn);
        ConnectionIndicatorDot.SceneObject.SetActive(isLoggedIn);
        ConnectionIndicatorText.SceneObject.SetActive(isLoggedIn);
    }

    async void LogoutOfChatServiceAsync() => await Chat!.LogOut();

    void Show(ChatConnection connection)
    {
        var (color, text) = connection switch
        {
            ChatConnection.Connected => (new Color(0f, 1f, 0f), "Connected"),
            ChatConnection.Recovering => (new Color(1f, 0.92156863f, 0.015686275f), "Connection Recovering"),
            ChatConnection.Recovered => (new Color(0f, 1f, 0f), "Connection Recovered"),
            _ => (Color.Black, "Connection Failed to Recover"),
        };
        ConnectionIndicatorDot.Color = color;
        ConnectionIndicatorText.Say(text);
    }
}
