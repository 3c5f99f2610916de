namespace Nimbo;

// Requests and responses of the chat's cloud functions.

public sealed class FunctionSendChatMessageRequest : FunctionBaseRequest
{
    public string ChatID = "";
    public string SenderProfileID = "";
    public string ReceiverProfileID = "";
    public string InterlocutorProfileID = "";
    public MessageContent ContentType;
    public ChatTarget Target;
    public ChatAccess Visibility;
    public string CustomData = "";
    public string MessageBody = "";
    public string ItemInstanceID = "";
    public string StickerID = "";

    public bool IsValidInput() =>
        ChatID.Length > 0
        && (Target != ChatTarget.DEFAULT || SenderProfileID.Length > 0)
        && ContentType switch
        {
            MessageContent.MESSAGE => MessageBody.Length > 0,
            MessageContent.STICKER => StickerID.Length > 0,
            MessageContent.ITEM => ItemInstanceID.Length > 0,
            _ => true,
        };
}

public sealed class GetChatMessagesRequest : FunctionBaseRequest
{
    public string ChatID = "";
    public int Count;
}

public sealed class FunctionChatMessageRequest : FunctionBaseRequest
{
    public string ChatID = "";
    public string MessageID = "";
}

public sealed class FunctionModifyChatMessageRequest : FunctionBaseRequest
{
    public string MessageID = "";
    public string ChatID = "";
    public string TextToEdit = "";
}

public sealed class ChatBanRequest : FunctionBaseRequest
{
    public string ProfileIDForBan = "";
    public string ChatID = "";
    public string Reason = "";
    public int BanHours;
}

public sealed class FunctionModifyModeratorRequest : FunctionBaseRequest
{
    public string Nickname = "";
}

public sealed class QueueCleanChatRequest : FunctionBaseRequest
{
    public ChatAccess Access;
    public int TTL;
    public int SaveLastCount;
}

public sealed class FunctionSendChatMessageResult
{
    public ChatMessage? Message;
}

public sealed class FunctionChatMessagesResult
{
    public List<ChatMessage> Messages = [];
}

public sealed class FunctionModifyChatMessageResult
{
    public ChatMessage? ModifiedMessage;
}

public sealed class FunctionGetDialogListResult
{
    public List<ChatDialogEntry> DialogList = [];
}

public sealed class FunctionGetStickersPackResult
{
    public List<ChatSticker> Stickers = [];
}

public sealed class FunctionChatMembersResult
{
    public List<ChatMember> Members = [];
}

public sealed class FunctionModeratorListResult
{
    public List<ProfileEntity> Moderators = [];
}

/// <summary>An item that was transferred from one player to another.</summary>
public sealed class TransferItemResult
{
    public ItemInstance? Item;
    public string OwnerID = "";
    public string ReceiverID = "";
}
