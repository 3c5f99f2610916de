namespace ZarnEngine;

/// <summary>A participant in a chat channel, and how this player hears them.</summary>
public sealed class ChatParticipant(string channel, string id, string displayName, bool isSelf)
{
    public const int MinVolume = -50;
    public const int MaxVolume = 7;

    public string Channel => channel;
    public string Id => id;
    public string DisplayName
    {
        get;
        set => Set(ref field, value);
    } = displayName;
    public bool IsSelf => isSelf;

    /// <summary>How loudly this player hears the participant, in decibels. 0 leaves the volume unchanged.</summary>
    public int LocalVolume { get; set; }

    public bool IsMuted
    {
        get;
        set => Set(ref field, value);
    }
    public bool IsSpeaking
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Raised when the participant's name, muting or speaking changes.</summary>
    public event Action? Changed;

    void Set<T>(ref T field, T value)
        where T : IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        Changed?.Invoke();
    }
}
