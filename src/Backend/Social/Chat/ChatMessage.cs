namespace Nimbo;

/// <summary>Whether a chat belongs to a group or to two players.</summary>
public enum ChatAccess
{
    GROUP,
    PRIVATE,
}

/// <summary>Whether a player or the system sends a message. System messages need no sender.</summary>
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

    /// <summary>A player mentioned in the message. Only this player can claim a gift in it.</summary>
    public ChatMember? TaggedProfile;

    public DateTime CreationDateUTC;

    /// <summary>The text itself, or the JSON of a sticker or an item instance.</summary>
    public string ContentRawData = "";

    public string CustomData = "";

    /// <summary>Custom data that marks a gift as already claimed.</summary>
    public const string TakenGift = "taken";

    public string GetMessageBody() => ContentRawData;
}

public sealed class ChatMember
{
    public string ProfileID = "";
    public string DisplayName = "";
    public AvatarInfo? Avatar;
}

/// <summary>A private conversation, from one player's point of view.</summary>
public sealed class ChatDialogEntry
{
    public ChatMember? InterlocutorProfile;
    public ChatMessage? LastMessage;

    /// <summary>Number of unread messages.</summary>
    public int BadgeCount;
}

public sealed class ChatSticker
{
    public string ID = "";
}

/// <summary>Parameters for opening a chat.</summary>
public sealed class ChatInstanceRequest
{
    public string ChatID = "";
    public ChatAccess Access;

    /// <summary>The members of a private chat: the other player first, then this player.</summary>
    public string[] PrivateChatMembers = [];

    public int LoadMessagesCount;
}
