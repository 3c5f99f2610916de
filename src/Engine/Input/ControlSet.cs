namespace ZarnEngine;

/// <summary>
/// The controls of one device. They may be written at any time; the game sees the changes at the start of the next frame. A control that is
/// pressed and released between two frames still counts as pressed once.
/// </summary>
sealed class ControlSet(int count)
{
    /// <summary>Value at which a trigger or stick counts as pressed.</summary>
    const float PressPoint = 0.5f;

    readonly Control[] now = new Control[count];
    readonly Control[] next = new Control[count];

    public Control this[int index] => now[index];

    public void Set(int index, float value)
    {
        ref var control = ref next[index];
        var isHeld = value >= PressPoint;
        control.WentDown |= isHeld && !control.IsHeld;
        control.WentUp |= !isHeld && control.IsHeld;
        control.Value = value;
        control.IsHeld = isHeld;
    }

    /// <summary>Whether the control is held by now, which the current frame may not see yet.</summary>
    public bool IsHeldNext(int index) => next[index].IsHeld;

    /// <summary>Whether any control is held or was released in this frame.</summary>
    public bool IsAnyInUse => Array.Exists(now, static control => control.IsInUse);

    /// <summary>Releases a control that the player may still be pressing.</summary>
    public void Cancel(int index)
    {
        next[index].IsCanceled |= next[index].IsHeld;
        Set(index, 0f);
    }

    public void ReleaseAll()
    {
        for (var i = 0; i < next.Length; i++)
            Cancel(i);
    }

    public bool AnyWentDown { get; private set; }

    public void BeginFrame()
    {
        next.CopyTo(now, 0);
        AnyWentDown = false;
        foreach (ref var control in next.AsSpan())
        {
            AnyWentDown |= control.WentDown;
            control.WentDown = control.WentUp = control.IsCanceled = false;
        }
    }
}
