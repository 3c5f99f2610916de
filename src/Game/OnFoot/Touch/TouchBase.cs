using System.Numerics;

namespace ZarnStudios;

/// <summary>A pad on the glass: where a finger comes down is its middle, and how far it is drawn from there says the rest.</summary>
public abstract class TouchBase : Component
{
    /// <summary>Shares of the window's height: a finger drawn so far gives all, and one that has hardly moved gives nothing.</summary>
    public float CenterDistance = 0.1f,
        CancelDistance = 0.05f;

    /// <summary>What the finger moves; units that it goes at most.</summary>
    [Authored]
    public Image Control = null!;
    const float KnobWay = 100f;

    [Runtime]
    int? finger;

    [Runtime]
    Vector2 centre;

    /// <summary>The pads come with the first finger, which has been there for a frame then.</summary>
    [Runtime]
    bool hasJustCome;

    /// <summary>To the right and up, of length 1; zero before the finger has moved.</summary>
    [Runtime]
    public Vector2 Delta { get; private set; }

    /// <summary>0 to 1.</summary>
    [Runtime]
    public float Magnitude { get; private set; }
    public bool IsPressed => finger is not null;

    /// <summary>The finger has come back: whoever lets go now wants nothing.</summary>
    public bool IsCancelled => Magnitude == 0f;

    protected override void OnEnabled() => hasJustCome = true;

    protected override void OnDisabled() => Forget();

    protected override void OnFrame()
    {
        Look();
        hasJustCome = false;
        Control.RectOf().AnchoredPosition = KnobWay * Magnitude * Delta;
        Control.Color = Control.Color with { A = IsPressed ? 0.85f : TouchControls.Opacity };
        if (MobileCamera.Instance.Alive()?.Target?.GetComponent<MobileController>() is { Enabled: true } controller)
            Tell(controller);
    }

    protected abstract void Tell(MobileController controller);

    void Look()
    {
        foreach (var touch in Game.Current.Input.Touches)
        {
            if (
                finger is null
                && (hasJustCome || touch.Phase == TouchPhase.Began)
                && this.RectOf().Contains(touch.Position)
                && Game.Current.Interface.ObjectAt(touch.Position) is null
            )
                (finger, centre) = (touch.Finger, touch.Position);
            if (touch.Finger != finger)
                continue;
            if (touch.Phase == TouchPhase.Ended)
                break;
            Process(touch.Position - centre);
            return;
        }
        Forget();
    }

    void Process(Vector2 drawn)
    {
        var (length, least, most) = (drawn.Length(), CancelDistance * Screen.Height, CenterDistance * Screen.Height);
        Delta = length > 0f ? drawn / length : Vector2.Zero;
        Magnitude = Math.Clamp((length - least) / (most - least), 0f, 1f);
    }

    void Forget() => (finger, Delta, Magnitude) = (null, Vector2.Zero, 0f);
}
