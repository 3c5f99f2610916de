namespace ZarnEngine;

/// <summary>Somebody in a channel, and how this player hears him.</summary>
public sealed class ChatParticipant(string channel, string id, string displayName, bool isSelf)
{
    public const int MinVolume = -50, MaxVolume = 7;

    public string Channel => channel;
    public string Id => id;
    public string DisplayName => displayName;
    public bool IsSelf => isSelf;
    /// <summary>Decibels against his own loudness.</summary>
    public int LocalVolume { get; set; }
    public bool IsMuted { get; set => Set(ref field, value); }
    public bool IsSpeaking { get; set => Set(ref field, value); }

    /// <summary>He was muted, or began or ended to speak.</summary>
    public event Action? Changed;

    void Set(ref bool field, bool value)
    {
        if (field == value) return;
        field = value;
        Changed?.Invoke();
    }
}
