using System.Numerics;

namespace ZarnKit;

/// <summary>Fades its object in whenever it's activated, and scales up the window on it, if there is one.</summary>
public sealed class FadeIn : Component
{
    const float InitialShrink = 0.06f;

    public float Seconds { get; set; } = 0.18f;
    public RectTransform? Window { get; set; }

    [Runtime]
    CanvasGroup group = null!;

    protected override void OnCreated() => group = SceneObject.GetOrAddComponent<CanvasGroup>();

    protected override void OnEnabled()
    {
        Show(0f);
        Tween.Progress(Seconds, Show).Ease(Easings.OutCubic).Unscaled().For(this);
    }

    protected override void OnDisabled() => Tween.Stop(this);

    void Show(float share)
    {
        group.Opacity = share;
        if (Window)
            Window.LocalScale = new Vector3(1f - InitialShrink * (1f - share));
    }
}
