namespace ZarnEngine;

/// <summary>
/// A service by which players talk in channels. It tells everything on the main thread. What it refuses ends with a <see
/// cref="ChatRefusal"/>.
/// </summary>
public interface IVoiceChat
{
    bool IsLoggedIn { get; }

    /// <summary>Who is there, by channel.</summary>
    IReadOnlyDictionary<string, List<ChatParticipant>> ActiveChannels { get; }

    /// <summary>How soon news come.</summary>
    ChatAttention Attention { get; set; }

    event Action? LoggedIn,
        LoggedOut;
    event Action<ChatConnection>? ConnectionChanged;
    event Action<string>? ChannelJoined,
        ChannelLeft;
    event Action<ChannelMessage>? MessageReceived,
        MessageEdited,
        MessageDeleted;
    event Action<ChatParticipant>? ParticipantAdded,
        ParticipantRemoved;

    /// <summary>Signs the player in to it.</summary>
    Task Initialise(string playerName);
    Task LogIn(string displayName);
    Task LogOut();
    Task JoinTextChannel(string channel);
    Task LeaveAllChannels();

    /// <summary>It comes back as a received message.</summary>
    /// <param name="isSpeech">Meant to be heard: whoever has texts read aloud hears it as it stands.</param>
    Task Send(string channel, string text, bool isSpeech);
    Task Edit(string channel, string messageId, string text);
    Task Delete(string channel, string messageId);

    /// <summary>The newest ones before a time, or of all; the oldest of them first.</summary>
    Task<IReadOnlyList<ChannelMessage>> GetHistory(string channel, int most, DateTime? before);
}

public enum ChatAttention
{
    /// <summary>Nobody looks: nothing is asked for.</summary>
    None,

    /// <summary>The newest lines are in sight.</summary>
    Glance,

    /// <summary>The player reads, and sees who is there.</summary>
    Full,
}

public enum ChatConnection
{
    Connected,
    Recovering,
    Recovered,
    Failed,
}

/// <param name="message">For the player.</param>
public sealed class ChatRefusal(string message) : Exception(message);
