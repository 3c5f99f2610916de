namespace ZarnStudios;

/// <summary>
/// A page or result screen inside another page. Unlike a full page, its object stays active when it's hidden, and a fade-in always starts
/// from invisible.
/// </summary>
public abstract class UISubPanel : FadingPanel, IUISubPanel
{
    public override void Show()
    {
        var group = Ready();
        group.Set(opacity: 1f, takesInput: true);
    }

    public virtual void ShowWithFade(float duration) => FadeIn(duration, delay: 0f);

    public virtual void ShowWithFadeDelay(float duration, float delay) => FadeIn(duration, delay);

    public override void Hide()
    {
        var group = EnsureCanvasGroup();
        _tween?.Stop();
        group.Set(opacity: 0f, takesInput: false);
    }

    public virtual void HideWithFade(float duration) => FadeOut(duration, delay: 0f);

    public virtual void HideWithFade(float duration, float delay) => FadeOut(duration, delay);

    /// <summary>Takes input only once the panel is fully visible, so that nobody presses a button unseen.</summary>
    void FadeIn(float duration, float delay)
    {
        var group = Ready();
        group.Set(opacity: 0f, takesInput: false);
        _tween = group.Fade(1f, duration).Delay(delay).OnComplete(() => group.TakeInput(true));
    }

    /// <summary>Stops taking input right away, even during the delay.</summary>
    void FadeOut(float duration, float delay)
    {
        var group = EnsureCanvasGroup();
        group.TakeInput(false);
        _tween?.Stop();
        _tween = group.Fade(0f, duration).Delay(delay).OnComplete(() => Enabled = false);
    }

    CanvasGroup Ready()
    {
        SceneObject.SetActive(true);
        var group = EnsureCanvasGroup();
        Enabled = true;
        _tween?.Stop();
        return group;
    }
}
