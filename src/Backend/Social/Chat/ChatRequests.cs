namespace Nimbo;

// Requests to the chat module.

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

/// <summary>Gives away an item that the player owns.</summary>
public sealed class NimboSendItemMessageRequest : NimboSendChatMessageRequest
{
    public string InstanceID = "";
}
