namespace ZarnStudios.UIBase;

/// <summary>A full page or overlay. It's shown and hidden at once or with a fade, which follows the game's time scale.</summary>
public abstract class UIBasePanel : FadingPanel, IUIBasePanel
{
    public override void Show()
    {
        var group = EnsureCanvasGroup();
        _tween?.Stop();
        Enabled = true;
        SceneObject.SetActive(true);
        group.Set(opacity: 1f, takesInput: true);
    }

    public virtual void ShowWithFade(float duration)
    {
        var group = EnsureCanvasGroup();
        Enabled = true;
        SceneObject.SetActive(true);
        _tween?.Stop();
        _tween = group.Fade(1f, duration).OnComplete(() => group.Set(opacity: 1f, takesInput: true));
    }

    public override void Hide()
    {
        HideNotSetActive();
        SceneObject.SetActive(false);
    }

    /// <summary>Hides the panel, but leaves its object active.</summary>
    public virtual void HideNotSetActive()
    {
        var group = EnsureCanvasGroup();
        _tween?.Stop();
        group.Set(opacity: 0f, takesInput: false);
        Enabled = false;
    }

    public virtual void HideWithFade(float duration)
    {
        var group = EnsureCanvasGroup();
        group.TakeInput(false);
        _tween?.Stop();
        _tween = group.Fade(0f, duration).OnComplete(() => Enabled = false);
    }
}
