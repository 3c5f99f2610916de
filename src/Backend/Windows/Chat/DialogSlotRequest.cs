namespace Nimbo.UI;

/// <summary>A private conversation, as an entry of the list of conversations.</summary>
/// <param name="IsOpen">Whether this is the conversation that is currently open.</param>
public sealed record DialogSlotRequest(ChatDialogEntry DialogEntry, bool IsOpen, Action<ChatDialogEntry> SelectAction);
