using Rigwork.UI;

namespace ZarnStudios;

/// <summary>A pedal under a finger. Several are held at once, so it looks at the fingers itself.</summary>
sealed class TouchPad : Component, ITouchControl
{
    [Authored]
    public Image Face = null!;

    [Runtime]
    int frame = -1;

    [Runtime]
    bool isHeld,
        wasHeld;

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

    /// <summary>Once a frame, whoever asks first.</summary>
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
