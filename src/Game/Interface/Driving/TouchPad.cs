using Rigwork.UI;

namespace ZarnStudios;

/// <summary>An on-screen button for driving, such as a pedal. Several can be held at once, so each one checks the touches itself.</summary>
sealed class TouchPad : Component, ITouchControl
{
    [Authored]
    public Image Face = null!;

    [Runtime]
    int frame = -1;

    [Runtime]
    bool isHeld;

    [Runtime]
    bool wasHeld;

    public float Value => IsHeld ? 1f : 0f;
    public bool IsHeld
    {
        get
        {
            Refresh();
            return isHeld;
        }
    }
    public bool WentDown
    {
        get
        {
            Refresh();
            return isHeld && !wasHeld;
        }
    }
    public bool WentUp
    {
        get
        {
            Refresh();
            return !isHeld && wasHeld;
        }
    }

    protected override void OnDisabled() => (isHeld, wasHeld) = (false, false);

    protected override void OnFrame() => Refresh();

    /// <summary>Updates the state, at most once per frame.</summary>
    void Refresh()
    {
        if (frame == Time.Frame)
            return;
        frame = Time.Frame;
        wasHeld = isHeld;
        isHeld = IsActiveAndEnabled && IsTouched();
        Face.Color = Face.Color with { A = isHeld ? 0.85f : TouchControls.Opacity };
    }

    bool IsTouched()
    {
        foreach (var touch in Game.Current.Input.Touches)
            if (touch.Phase != TouchPhase.Ended && this.RectOf().Contains(touch.Position))
                return true;
        return false;
    }
}
