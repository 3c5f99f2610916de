using Nimbo;

namespace ZarnStudios;

/// <summary>Shows the newest messages of the lobby in two lines on the garage page.</summary>
public sealed class NewestLines : Component
{
    const int HistoryLength = 10;

    /// <summary>The last label shows the newest message.</summary>
    [Authored]
    public TextLabel[] Labels = [];

    [Authored]
    public CanvasGroup Group = null!;

    [Runtime]
    readonly List<ChannelMessage> shown = [];

    static IVoiceChat? Chat => Game.Current.Outside.VoiceChat;

    protected override void OnCreated()
    {
        Show();
        if (Chat is not { } chat)
            return;
        chat.ChannelJoined += OnChannelJoined;
        chat.ChannelLeft += OnChannelLeft;
        chat.MessageReceived += Add;
        chat.MessageEdited += Change;
        chat.MessageDeleted += Change;
    }

    protected override void OnDestroyed()
    {
        if (Chat is not { } chat)
            return;
        chat.ChannelJoined -= OnChannelJoined;
        chat.ChannelLeft -= OnChannelLeft;
        chat.MessageReceived -= Add;
        chat.MessageEdited -= Change;
        chat.MessageDeleted -= Change;
    }

    /// <summary>Hides the lines during a hint of the tutorial, whose bubble would cover them in part.</summary>
    protected override void OnFrame()
    {
        var isCovered = TutorialPanel.Instance.Alive() is { HasOpenHint: true };
        Group.Opacity = isCovered ? 0f : 1f;
        Group.BlocksPointer = !isCovered;
    }

    async void OnChannelJoined(string channel)
    {
        try
        {
            foreach (var message in await Chat!.GetHistory(channel, HistoryLength, before: null))
                Add(message);
        }
        catch (Exception e) when (e is ChatRefusal or OperationCanceledException)
        {
            Log.Info("The lobby's newest messages can't be loaded: " + e.Message);
        }
    }

    void OnChannelLeft(string channel)
    {
        shown.Clear();
        Show();
    }

    void Add(ChannelMessage message)
    {
        if (IsDestroyed || message.IsDeleted || shown.Exists(one => one.Id == message.Id))
            return;
        shown.Add(message);
        if (shown.Count > Labels.Length)
            shown.RemoveAt(0);
        Show();
    }

    void Change(ChannelMessage message)
    {
        var at = shown.FindIndex(one => one.Id == message.Id);
        if (at < 0)
            return;
        shown[at] = message;
        Show();
    }

    void Show()
    {
        for (var i = 0; i < Labels.Length; i++)
        {
            var at = shown.Count - Labels.Length + i;
            if (at < 0)
                Labels[i].Text = "";
            else
                Write(Labels[i], shown[at]);
        }
        if (shown.Count == 0)
            Labels[^1].Say("Say hello in the chat");
    }

    static void Write(TextLabel label, ChannelMessage message)
    {
        var name = ChatUtils.AddColorTag(
            ChatColorFactory.GetProfileColor(message.SenderId),
            $"<b>{ChatUtils.AsTyped(message.SenderName)}</b>"
        );
        label.Text = $"{name}  {ChatUtils.AsTyped(LobbyChat.TextOf(message))}";
    }
}
