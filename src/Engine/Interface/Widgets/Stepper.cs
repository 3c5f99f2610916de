using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// A value that left and right change, by two buttons that only a pointer needs. Whoever presses the rest of it, or
/// Enter, gets the next value.
/// </summary>
public sealed class Stepper : Selectable, IClickable
{
    [Authored]
    public Button Less = null!,
        More = null!;

    protected internal override bool KeepsSideArrows => true;

    protected internal override bool OnArrow(Vector2 direction)
    {
        if (direction.X == 0f)
            return false;
        (direction.X < 0f ? Less : More).Click();
        return true;
    }

    protected internal override void OnConfirmed() => More.Click();

    void IClickable.OnClicked(Pointer pointer) => More.Click();
}
