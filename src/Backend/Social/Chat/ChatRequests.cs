namespace Nimbo;

// What callers of the chat fill.

public abstract class NimboSendChatMessageRequest
{
    public string CustomData = "";
    public string TaggedProfileID = "";
}

public sealed class NimboSendTextMessageRequest : NimboSendChatMessageRequest
{
    public string MessageBody = "";
}

public sealed class NimboSendStickerMessageRequest : NimboSendChatMessageRequest
{
    public string StickerID = "";
}

/// <summary>Hands over an owned item.</summary>
public sealed class NimboSendItemMessageRequest : NimboSendChatMessageRequest
{
    public string InstanceID = "";
}
