namespace ZarnEngine;

public sealed class Button : Selectable, IClickable
{
    const float DoubleClickSeconds = 0.3f;

    public Signal OnClick { get; set; } = new();

    /// <summary>
    /// Whether Escape and the gamepad's right face button click this button. If several such buttons can be reached, the topmost is
    /// clicked.
    /// </summary>
    public bool IsBack { get; set; }

    /// <summary>
    /// Whether Enter and the gamepad's bottom face button click this button while no other widget is visibly focused. If several such
    /// buttons can be reached, the topmost is clicked.
    /// </summary>
    public bool IsMain { get; set; }

    /// <summary>Clicks the button as a finger would. Does nothing while it is busy or can't be used.</summary>
    public void Click()
    {
        if (!IsInteractable || IsBusy)
            return;
        if (IsBack)
            OnClick.Invoke();
        else
            new Press(this).Run(OnClick.Invoke);
    }

    /// <summary>False for back buttons, so that the player can leave a page at any time.</summary>
    internal override bool CanBeBusy => !IsBack;

    void IClickable.OnClicked(Pointer pointer) => ClickByHand();

    protected internal override void OnConfirmed() => ClickByHand();

    /// <summary>
    /// Clicks the button for the player. If the first click of a double click opens another page, the second one must not press a button
    /// there.
    /// </summary>
    void ClickByHand()
    {
        var state = Game.Current.Interface;
        var now = Time.UnscaledNow;
        if (now - state.LastClick < DoubleClickSeconds && ShownSince >= state.LastClick)
            return;
        state.LastClick = now;
        Click();
    }
}
