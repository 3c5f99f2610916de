namespace Nimbo.UI;

/// <summary>Without an action the OK button only closes the pop-up.</summary>
public record struct PopupRequest(string Title, string Body, Action? OnOkAction = null);

public record struct YesOrNoPopupRequest(string Title, string Body, Action? OnYesAction, Action? OnNoAction = null);

public record struct EditTextPopupRequest(string Title, string InitialInput, Action<string>? SaveAction, Action? CancelAction = null);
