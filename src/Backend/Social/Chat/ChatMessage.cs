namespace Nimbo;

/// <summary>A group's chat, or one between two players.</summary>
public enum ChatAccess
{
    GROUP,
    PRIVATE,
}

/// <summary>A system message needs no player as its sender.</summary>
public enum ChatTarget
{
    DEFAULT,
    SYSTEM,
}

public enum MessageContent
{
    MESSAGE,
    STICKER,
    ITEM,
}

public enum MessageState
{
    ORIGIN,
    MODIFIED,
    DELETED,
}

public sealed class ChatMessage
{
    public string MessageID = "";
    public string ChatID = "";
    public MessageContent ContentType;
    public ChatTarget Target;
    public ChatAccess Visibility;
    public MessageState State;
    public ChatMember? Sender;

    /// <summary>A player whom the message names.</summary>
    public ChatMember? TaggedProfile;
    public DateTime CreationDateUTC;

    /// <summary>The text itself, or the JSON of a sticker or an item instance.</summary>
    public string ContentRawData = "";
    public string CustomData = "";

    /// <summary>The custom data of a gift that somebody has taken.</summary>
    public const string TakenGift = "taken";

    public string GetMessageBody() => ContentRawData;
}

public sealed class ChatMember
{
    public string ProfileID = "";
    public string DisplayName = "";
    public AvatarInfo? Avatar;
}

/// <summary>One private conversation.</summary>
public sealed class ChatDialogEntry
{
    public ChatMember? InterlocutorProfile;
    public ChatMessage? LastMessage;

    /// <summary>Messages not seen yet.</summary>
    public int BadgeCount;
}

public sealed class ChatSticker
{
    public string ID = "";
}

/// <summary>How a chat is opened.</summary>
public sealed class ChatInstanceRequest
{
    public string ChatID = "";
    public ChatAccess Access;

    /// <summary>Who talks in a private chat: the other player first, then the own one.</summary>
    public string[] PrivateChatMembers = [];
    public int LoadMessagesCount;
}
