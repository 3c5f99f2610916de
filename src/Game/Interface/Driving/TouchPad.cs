using Rigwork.UI;

namespace ZarnStudios;

/// <summary>An on-screen pedal. Several can be held at once, so each one checks the touches itself.</summary>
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
            Look();
            return isHeld;
        }
    }
    public bool WentDown
    {
        get
        {
            Look();
            return isHeld && !wasHeld;
        }
    }
    public bool WentUp
    {
        get
        {
            Look();
            return !isHeld && wasHeld;
        }
    }

    protected override void OnDisabled() => (isHeld, wasHeld) = (false, false);

    protected override void OnFrame() => Look();

    /// <summary>Updates the state, at most once per frame.</summary>
    void Look()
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
