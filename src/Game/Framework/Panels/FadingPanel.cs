namespace ZarnStudios;

/// <summary>Base class for pages and sub-pages. Adds the canvas group if it's missing, and stores the running fade.</summary>
public abstract class FadingPanel : Component
{
    [Runtime]
    protected CanvasGroup? _canvasGroup;

    [Runtime]
    private protected Tween? _tween;

    public bool IsVisible => SceneObject.ActiveInHierarchy && _canvasGroup.Alive() is not { Opacity: 0f };

    public abstract void Show();
    public abstract void Hide();

    protected override void OnCreated() => _canvasGroup = GetComponent<CanvasGroup>();

    private protected CanvasGroup EnsureCanvasGroup()
    {
        if (!_canvasGroup)
            _canvasGroup = SceneObject.GetOrAddComponent<CanvasGroup>();
        return _canvasGroup;
    }
}
