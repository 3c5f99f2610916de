using System.Numerics;

namespace ZarnKit;

/// <summary>
/// Slides its object into place and fades it in whenever it's activated. The object accepts input from the first frame. A page that stays
/// active even while it's hidden must call <see cref="Play"/> itself.
/// </summary>
public sealed class SlidingIn : Component
{
    const float Seconds = 0.18f;

    public Vector2 From { get; set; }

    [Runtime]
    CanvasGroup group = null!;

    /// <summary>Current offset from the final position.</summary>
    [Runtime]
    Vector2 offset;

    protected override void OnCreated() => group = SceneObject.GetOrAddComponent<CanvasGroup>();

    protected override void OnEnabled() => Play();

    protected override void OnDisabled()
    {
        Tween.Stop(this);
        Show(1f);
    }

    public void Play()
    {
        Tween.Stop(this);
        Show(0f);
        Tween.Progress(Seconds, Show).Ease(Easings.OutCubic).Unscaled().For(this);
    }

    void Show(float share)
    {
        group.Opacity = share;
        var next = From * (1f - share);
        this.RectOf().AnchoredPosition += next - offset;
        offset = next;
    }
}
