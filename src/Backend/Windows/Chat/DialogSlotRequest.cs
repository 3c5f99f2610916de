namespace Nimbo.UI;

/// <summary>A private conversation for a row of their list.</summary>
/// <param name="IsOpen">The player reads and writes in it.</param>
public sealed record DialogSlotRequest(ChatDialogEntry DialogEntry, bool IsOpen, Action<ChatDialogEntry> SelectAction);
