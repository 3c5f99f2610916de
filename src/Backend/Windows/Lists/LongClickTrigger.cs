namespace Nimbo.UI;

/// <summary>Reports a long press once, without waiting for its release.</summary>
public class LongClickTrigger : Component, IPressable
{
    public float LongClickSeconds = 0.6f;

    [Runtime]
    public Signal OnLongClick { get; } = new();

    [Runtime]
    public float LastDownTime { get; private set; }

    [Runtime]
    public bool IsDown { get; private set; }

    public virtual void OnPointerDown(Pointer pointer) => (LastDownTime, IsDown) = (Time.Now, true);

    public virtual void OnPointerUp(Pointer pointer) => IsDown = false;

    void IPressable.OnPressed(Pointer pointer) => OnPointerDown(pointer);

    void IPressable.OnReleased(Pointer pointer) => OnPointerUp(pointer);

    protected override void OnLateFrame()
    {
        if (!IsDown || Time.Now <= LastDownTime + LongClickSeconds)
            return;
        IsDown = false;
        OnLongClick.Invoke();
    }
}
