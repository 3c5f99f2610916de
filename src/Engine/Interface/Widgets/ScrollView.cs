using System.Numerics;

namespace ZarnEngine;

/// <summary>Moves a content that is larger than its own rectangle: by drag, wheel and code.</summary>
public sealed class ScrollView : Component, IDraggable, IScrollable
{
    const float WheelStep = 110f; // canvas units a notch

    /// <summary>Share of the speed that is left after a second of gliding.</summary>
    const float GlideLeft = 0.03f;
    const float SlowestGlide = 8f; // canvas units a second

    [Runtime]
    Vector2 speed,
        toldPosition = new(-1f),
        wheelTarget;

    [Runtime]
    bool isDragged,
        isWheeling;

    public RectTransform? Content { get; set; }
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// <summary>Shows what part is seen; lies in a rail as high as the view.</summary>
    public RectTransform? Bar { get; set; }

    /// <summary>For lists that make only the rows in sight: how much more there would be above and below, which the bar shows.</summary>
    public (float Above, float Below) Unmade { get; set; }

    /// <summary>Once per frame, never inside the setter. Listeners may move the content; the wheel's way then moves with it.</summary>
    public Signal<Vector2> OnValueChanged { get; } = new();

    /// <summary>0 at the left and the bottom, 1 at the right and the top.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            if (!Content)
                return new(0f, 1f);
            var (hidden, moved) = (Hidden, Moved);
            return new(
                hidden.X > 0f ? Math.Clamp(moved.X / hidden.X, 0f, 1f) : 0f,
                hidden.Y > 0f ? Math.Clamp(1f - moved.Y / hidden.Y, 0f, 1f) : 1f
            );
        }
        set
        {
            (speed, isWheeling) = (Vector2.Zero, false);
            MoveTo(Hidden * new Vector2(value.X, 1f - value.Y));
        }
    }

    RectTransform View => (RectTransform)Transform;

    /// <summary>How much of the content doesn't fit.</summary>
    Vector2 Hidden => Content ? Vector2.Max(Content.Size - View.Size, Vector2.Zero) : Vector2.Zero;

    /// <summary>How far the content's upper left corner lies left of and above the view's.</summary>
    Vector2 Moved
    {
        get
        {
            var corner = View.InverseTransformPoint(Content!.TransformPoint(new(Content.LocalMin.X, Content.LocalMax.Y, 0f)));
            return new(View.LocalMin.X - corner.X, corner.Y - View.LocalMax.Y);
        }
    }

    void MoveTo(Vector2 moved)
    {
        if (!Content)
            return;
        var change = Vector2.Clamp(moved, Vector2.Zero, Hidden) - Moved;
        if (!Horizontal)
            change.X = 0f;
        if (!Vertical)
            change.Y = 0f;
        if (change.LengthSquared() > 1e-6f)
            Content.AnchoredPosition += new Vector2(-change.X, change.Y);
    }

    /// <summary>Follows a content that has lost so much at its top: what is seen stays in its place, and the wheel's way goes on from
    /// there.</summary>
    public void Shift(float lost)
    {
        if (Content)
            Content.AnchoredPosition -= new Vector2(0f, lost);
        wheelTarget.Y -= lost;
    }

    /// <summary>Moves just as far as it takes to see all of a widget in the content.</summary>
    public void Show(RectTransform widget)
    {
        if (!Content)
            return;
        const float margin = 12f;
        var (low, high) = (
            View.InverseTransformPoint(widget.TransformPoint(new(widget.LocalMin, 0f))),
            View.InverseTransformPoint(widget.TransformPoint(new(widget.LocalMax, 0f)))
        );
        var moved = Moved;
        if (high.Y + margin > View.LocalMax.Y)
            moved.Y -= high.Y + margin - View.LocalMax.Y;
        else if (low.Y - margin < View.LocalMin.Y)
            moved.Y += View.LocalMin.Y - low.Y + margin;
        if (low.X - margin < View.LocalMin.X)
            moved.X -= View.LocalMin.X - low.X + margin;
        else if (high.X + margin > View.LocalMax.X)
            moved.X += high.X + margin - View.LocalMax.X;
        (speed, isWheeling) = (Vector2.Zero, false);
        MoveTo(moved);
    }

    void IDraggable.OnDragBegun(Pointer pointer) => (isDragged, isWheeling, speed) = (true, false, Vector2.Zero);

    void IDraggable.OnDragged(Pointer pointer)
    {
        if (!Content)
            return;
        var change = View.InverseTransformVector(new(pointer.Delta, 0f));
        var step = new Vector2(-change.X, change.Y);
        MoveTo(Moved + step);
        // The last few frames count, so that a finger's final tremble doesn't decide the glide.
        if (Time.UnscaledDelta > 0f)
            speed = Vector2.Lerp(speed, step / Time.UnscaledDelta, 0.4f);
    }

    void IDraggable.OnDragEnded(Pointer pointer) => isDragged = false;

    void IScrollable.OnScrolled(Pointer pointer, float notches)
    {
        if (!Content)
            return;
        if (!isWheeling)
            wheelTarget = Moved;
        isWheeling = true;
        speed = Vector2.Zero;
        var way = Vertical ? new Vector2(0f, -notches) : new Vector2(-notches, 0f);
        wheelTarget += way * WheelStep;
    }

    protected internal override void OnDisabled() => (isDragged, isWheeling, speed) = (false, false, Vector2.Zero);

    protected internal override void OnLateFrame()
    {
        if (!Content)
            return;
        var seconds = Time.UnscaledDelta;
        if (isWheeling)
        {
            var (from, left) = (Moved, wheelTarget - Moved);
            MoveTo(left.Length() < 0.5f ? wheelTarget : from + left * MathF.Min(seconds * 16f, 1f));
            isWheeling = left.Length() >= 0.5f && (Moved != from || seconds == 0f); // At the end the rest of the way is dropped.
        }
        else if (isDragged)
            speed *= MathF.Pow(0.001f, seconds); // A finger that rests takes the speed out.
        else if (speed != Vector2.Zero)
        {
            MoveTo(Moved + speed * seconds);
            speed *= MathF.Pow(GlideLeft, seconds);
            if (speed.Length() < SlowestGlide)
                speed = Vector2.Zero;
        }
        else
            MoveTo(Moved); // The content may have shrunk.
        TellPosition();
        ShowBar();
    }

    void TellPosition()
    {
        var position = NormalizedPosition;
        if (Vector2.DistanceSquared(position, toldPosition) < 1e-10f)
            return;
        if (toldPosition.X >= 0f)
        {
            var before = Moved;
            OnValueChanged.Invoke(position);
            if (!Content)
                return;
            wheelTarget += Moved - before;
        }
        toldPosition = NormalizedPosition;
    }

    void ShowBar()
    {
        if (!Bar || !Content)
            return;
        var (hidden, all) = (Hidden.Y, Content.Size.Y + Unmade.Above + Unmade.Below);
        if (Bar.SceneObject.ActiveSelf != hidden > 1f)
            Bar.SceneObject.SetActive(hidden > 1f);
        if (hidden <= 1f)
            return;
        var top = 1f - (Unmade.Above + Math.Clamp(Moved.Y, 0f, hidden)) / all;
        (Bar.AnchorMin, Bar.AnchorMax) = (Bar.AnchorMin with { Y = top - View.Size.Y / all }, Bar.AnchorMax with { Y = top });
    }
}
