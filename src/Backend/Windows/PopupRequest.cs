namespace Nimbo.UI;

/// <summary>Without an action the OK button only closes the pop-up.</summary>
public record struct PopupRequest(string Title, string Body, Action? OnOkAction = null);
