namespace Nimbo.UI;

/// <summary>A message. Without an action, the OK button only closes the pop-up.</summary>
public record struct PopupRequest(Phrase Title, Phrase Body, Action? OnOkAction = null);

public record struct YesOrNoPopupRequest(Phrase Title, Phrase Body, Action? OnYesAction, Action? OnNoAction = null)
{
    /// <summary>Label to use instead of "Yes".</summary>
    public Phrase? Yes { get; init; }

    /// <summary>Label to use instead of "No".</summary>
    public Phrase? No { get; init; }

    /// <summary>Whether "Yes" is the answer that changes nothing. Escape then means "Yes" instead of "No".</summary>
    public bool IsYesSafe { get; init; }
}

public record struct EditTextPopupRequest(Phrase Title, string InitialInput, Action<string>? SaveAction, Action? CancelAction = null)
{
    /// <summary>Maximum number of characters; 0 for no limit.</summary>
    public int Limit { get; init; }
}
