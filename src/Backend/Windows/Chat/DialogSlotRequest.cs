namespace Nimbo.UI;

/// <summary>A private conversation for a row of their list.</summary>
public sealed record DialogSlotRequest(ChatDialogEntry DialogEntry, ToggleGroup? Group, Action<ChatDialogEntry> SelectAction);
