namespace ZarnStudios.UIBase;

/// <summary>A pop-up. It starts hidden, its object stays active, and it never fades.</summary>
public abstract class UIPopUpPanel : Component, IUIPopUpPanel
{
    [Runtime]
    CanvasGroup? _canvasGroup;

    protected override void OnCreated()
    {
        _canvasGroup = SceneObject.GetOrAddComponent<CanvasGroup>();
        Hide();
    }

    public virtual void Show() => _canvasGroup!.Set(opacity: 1f, takesInput: true);

    public virtual void Hide() => _canvasGroup!.Set(opacity: 0f, takesInput: false);
}
