namespace ZarnEngine;

/// <summary>Somebody in a channel, and how this player hears him.</summary>
public sealed class ChatParticipant(string channel, string id, string displayName, bool isSelf)
{
    public const int MinVolume = -50,
        MaxVolume = 7;

    public string Channel => channel;
    public string Id => id;
    public string DisplayName
    {
        get;
        set => Set(ref field, value);
    } = displayName;
    public bool IsSelf => isSelf;

    /// <summary>Decibels against his own loudness.</summary>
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

    /// <summary>He was muted, began or ended to speak, or has another name.</summary>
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
