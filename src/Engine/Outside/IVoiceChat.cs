namespace ZarnEngine;

/// <summary>
/// A service through which players talk in channels. It raises its events on the main thread. A call that it refuses fails with a
/// <see cref="ChatRefusal"/>.
/// </summary>
public interface IVoiceChat
{
    bool IsLoggedIn { get; }

    /// <summary>The participants, by channel.</summary>
    IReadOnlyDictionary<string, List<ChatParticipant>> ActiveChannels { get; }

    /// <summary>Returns somebody who is or was in one of the channels, or null. Settings such as muting outlast an absence.</summary>
    ChatParticipant? FindParticipant(string id);

    /// <summary>How closely the player follows the chat, which determines how often new messages are fetched.</summary>
    ChatAttention Attention { get; set; }

    event Action? LoggedIn;
    event Action? LoggedOut;
    event Action<ChatConnection>? ConnectionChanged;
    event Action<string>? ChannelJoined;
    event Action<string>? ChannelLeft;
    event Action<ChannelMessage>? MessageReceived;
    event Action<ChannelMessage>? MessageEdited;
    event Action<ChannelMessage>? MessageDeleted;
    event Action<ChatParticipant>? ParticipantAdded;
    event Action<ChatParticipant>? ParticipantRemoved;

    /// <summary>Prepares the service for the player. Call it before <see cref="LogIn"/>.</summary>
    Task Initialize(string playerName);

    Task LogIn(string displayName);
    Task LogOut();
    Task JoinTextChannel(string channel);
    Task LeaveAllChannels();

    /// <summary>Sends a message. The sender receives it, too, through <see cref="MessageReceived"/>.</summary>
    /// <param name="isSpeech">Whether the text is meant to be read aloud. Text-to-speech then leaves out the sender's name.</param>
    Task Send(string channel, string text, bool isSpeech);

    Task Edit(string channel, string messageId, string text);
    Task Delete(string channel, string messageId);

    /// <summary>Returns the newest messages, optionally only those before a given time, with the oldest first.</summary>
    Task<IReadOnlyList<ChannelMessage>> GetHistory(string channel, int maxCount, DateTime? before);
}

public enum ChatAttention
{
    /// <summary>The chat isn't visible, so nothing is fetched.</summary>
    None,

    /// <summary>Only the newest lines are visible.</summary>
    Glance,

    /// <summary>The player is reading the chat and can see the list of participants.</summary>
    Full,
}

public enum ChatConnection
{
    Connected,
    Recovering,
    Recovered,
    Failed,
}

/// <param name="message">Text for the player.</param>
public sealed class ChatRefusal(string message) : Exception(message);
