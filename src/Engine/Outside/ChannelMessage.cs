namespace ZarnEngine;

/// <summary>Something said in a channel.</summary>
/// <param name="Text">Null for a picture or a thing, which a text channel can't show.</param>
/// <param name="Time">UTC.</param>
/// <param name="IsSpeech">Meant to be heard.</param>
/// <param name="IsGift">Without a text: a thing, else a picture.</param>
public sealed record ChannelMessage(
    string Id,
    string Channel,
    string SenderId,
    string SenderName,
    string? Text,
    bool IsOwn,
    DateTime Time,
    bool IsSpeech,
    bool IsDeleted,
    bool IsGift
);
