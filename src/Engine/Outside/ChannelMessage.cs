namespace ZarnEngine;

/// <summary>A message in a chat channel.</summary>
/// <param name="Text">Null for a sticker or a gift, which a text channel can't show.</param>
/// <param name="Time">In UTC.</param>
/// <param name="IsSpeech">Whether the text is meant to be read aloud.</param>
/// <param name="IsGift">Whether a message without text is a gift; otherwise it is a sticker.</param>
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
