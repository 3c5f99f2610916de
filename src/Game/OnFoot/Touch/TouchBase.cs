using System.Numerics;

namespace ZarnStudios;

/// <summary>A touch pad. Its center is where the finger comes down, and the distance dragged from there sets the input.</summary>
public abstract class TouchBase : Component
{
    /// <summary>Drag distance for full input, as a share of the window's height.</summary>
    public float CenterDistance = 0.1f;

    /// <summary>Drag distance up to which there is no input, as a share of the window's height.</summary>
    public float CancelDistance = 0.05f;

    /// <summary>The knob that follows the finger.</summary>
    [Authored]
    public Image Control = null!;

    /// <summary>Maximum distance of the knob from its center, in canvas units.</summary>
    const float MaxKnobOffset = 100f;

    [Runtime]
    int? finger;

    [Runtime]
    Vector2 center;

    /// <summary>
    /// True in the pad's first frame. The pad then also accepts a finger that is already down, because the pads only appear once the player
    /// touches the screen.
    /// </summary>
    [Runtime]
    bool isFirstFrame;

    /// <summary>Direction of the drag, right and up, with a length of 1. Zero until the finger has moved.</summary>
    [Runtime]
    public Vector2 Delta { get; private set; }

    /// <summary>Strength of the input, from 0 to 1.</summary>
    [Runtime]
    public float Magnitude { get; private set; }
    public bool IsPressed => finger is not null;

    /// <summary>True while there is no input: the finger is up, or close to the center.</summary>
    public bool IsCancelled => Magnitude == 0f;

    protected override void OnEnabled() => isFirstFrame = true;

    protected override void OnDisabled() => Forget();

    protected override void OnFrame()
    {
        ReadTouches();
        isFirstFrame = false;
        Control.RectOf().AnchoredPosition = MaxKnobOffset * Magnitude * Delta;
        Control.Color = Control.Color with { A = IsPressed ? 0.85f : TouchControls.Opacity };
        if (MobileCamera.Instance.Alive()?.Target?.GetComponent<MobileController>() is { Enabled: true } controller)
            Apply(controller);
    }

    protected abstract void Apply(MobileController controller);

    void ReadTouches()
    {
        foreach (var touch in Game.Current.Input.Touches)
        {
            if (
                finger is null
                && (isFirstFrame || touch.Phase == TouchPhase.Began)
                && this.RectOf().Contains(touch.Position)
                && Game.Current.Interface.ObjectAt(touch.Position) is null
            )
            {
                finger = touch.Finger;
                center = touch.Position;
            }
            if (touch.Finger != finger)
                continue;
            if (touch.Phase == TouchPhase.Ended)
                break;
            Process(touch.Position - center);
            return;
        }
        Forget();
    }

    void Process(Vector2 drawn)
    {
        var (length, min, max) = (drawn.Length(), CancelDistance * Screen.Height, CenterDistance * Screen.Height);
        Delta = length > 0f ? drawn / length : Vector2.Zero;
        Magnitude = Math.Clamp((length - min) / (max - min), 0f, 1f);
    }

    void Forget() => (finger, Delta, Magnitude) = (null, Vector2.Zero, 0f);
}
