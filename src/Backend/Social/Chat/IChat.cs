namespace Nimbo;

/// <summary>An open chat. Everything sent, including the player's own messages, arrives as a new message.</summary>
public interface IChat : IDisposable
{
    Signal<ChatMessage> OnNewMessage { get; }

    /// <summary>Raised when a known message was edited or deleted, or when the gift in it was claimed.</summary>
    Signal<ChatMessage> OnMessageChanged { get; }

    /// <summary>Raised with the whole history, oldest message first.</summary>
    Signal<List<ChatMessage>> OnGetHistory { get; }

    string ChatID { get; }

    /// <summary>Empty for a group chat.</summary>
    string[] PrivateChatMembers { get; }

    /// <summary>Loads the history, then polls for new messages until the chat is disposed.</summary>
    void Load();

    void SetMaxMessagesCount(int count);
    void SetUpdateIntervalMiliseconds(float interval);
    void SendMessage(NimboSendTextMessageRequest request, Action<NimboSendChatMessageResult>? result);
    void SendSticker(NimboSendStickerMessageRequest request, Action<NimboSendChatMessageResult>? result);
    void SendItem(NimboSendItemMessageRequest request, Action<NimboSendChatMessageResult>? result);
    void GetChatHistory(Action<NimboGetMessagesFromChatResult>? result);
}
