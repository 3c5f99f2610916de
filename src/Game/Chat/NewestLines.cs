using Nimbo;

namespace ZarnStudios;

/// <summary>Shows the newest messages of the lobby in two lines on the garage page.</summary>
public sealed class NewestLines : Component
{
    const int HistoryLength = 10;

    /// <summary>The last label shows the newest message.</summary>
    [Authored]
    public TextLabel[] Labels = [];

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

    /// <summary>Truncates messages that don't fit into the line, and adds an ellipsis.</summary>
    static void Write(TextLabel label, ChannelMessage message)
    {
        var name = ChatUtils.AddColorTag(
            ChatColorFactory.GetProfileColor(message.SenderId),
            $"<b>{ChatUtils.AsTyped(message.SenderName)}</b>"
        );
        var text = LobbyChat.TextOf(message);
        label.Text = $"{name}  {ChatUtils.AsTyped(text)}";
        var room = label.RectOf().Size.X;
        if (label.PreferredSize.X <= room)
            return;
        var (fits, tooLong) = (0, text.Length);
        while (tooLong - fits > 1)
        {
            var middle = (fits + tooLong) / 2;
            label.Text = Cut(middle);
            if (label.PreferredSize.X > room)
                tooLong = middle;
            else
                fits = middle;
        }
        label.Text = Cut(fits);

        string Cut(int length) => $"{name}  {ChatUtils.AsTyped(text[..length].TrimEnd())}…";
    }
}
