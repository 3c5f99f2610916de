namespace Nimbo.UI;

/// <summary>Without an action the OK button only closes the pop-up.</summary>
public record struct PopupRequest(Phrase Title, Phrase Body, Action? OnOkAction = null);

public record struct YesOrNoPopupRequest(Phrase Title, Phrase Body, Action? OnYesAction, Action? OnNoAction = null)
{
    /// <summary>What the buttons say in place of "Yes" and "No".</summary>
    public Phrase? Yes { get; init; }
    public Phrase? No { get; init; }

    /// <summary>Escape gives the answer that changes nothing: "No", unless that is the other one.</summary>
    public bool IsYesSafe { get; init; }
}

public record struct EditTextPopupRequest(Phrase Title, string InitialInput, Action<string>? SaveAction, Action? CancelAction = null)
{
    /// <summary>Letters that can be typed; 0 for any number.</summary>
    public int Limit { get; init; }
}
