namespace Nimbo;

// Results of the chat module.

public sealed class NimboSendChatMessageResult : NimboBaseResult
{
    public ChatMessage? Message;
}

public sealed class NimboGetMessagesFromChatResult : NimboBaseResult
{
    public string ChatID = "";
    public List<ChatMessage> Messages = [];
}

public sealed class NimboModifyMessageResult : NimboBaseResult
{
    public ChatMessage? ModifiedMessage;
}

public sealed class NimboGetDialogListResult : NimboBaseResult
{
    public List<ChatDialogEntry> DialogList = [];
}

public sealed class NimboGetStickersResult : NimboBaseResult
{
    public List<ChatSticker> Stickers = [];
}

public sealed class NimboClearDialogBadgeResult : NimboBaseResult
{
    public ChatDialogEntry? UpdatedDialogEntry;
}

public sealed class NimboBanProfileInChatResult : NimboBaseResult
{
    public ChatBanDetail? BanDetail;
}

public sealed class NimboClaimItemFromMessageResult : NimboBaseResult
{
    public string SenderProfileID = "";
    public NimboInventoryItem? GrantedItem;
}

public sealed class NimboGetChatMembersResult : NimboBaseResult
{
    public List<ChatMember> Members = [];
}
