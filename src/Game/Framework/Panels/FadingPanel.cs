namespace ZarnStudios;

/// <summary>What pages and sub-pages share: the canvas group on their object, made when it is missing, and the fade that runs.</summary>
public abstract class FadingPanel : Component
{
    [Runtime]
    protected CanvasGroup? _canvasGroup;

    [Runtime]
    private protected Tween? _tween;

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
