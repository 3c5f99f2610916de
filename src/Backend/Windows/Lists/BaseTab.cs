namespace Nimbo.Core;

/// <summary>A tab that stands for a value and tells it when it is switched on.</summary>
public abstract class BaseTab<T> : Component
{
    public TextLabel? Title;

    T tabObject = default!;

    [Runtime]
    public Action<T>? SelectAction { get; private set; }

    /// <summary>Also of a tab that was made on a hidden page, and has had no call yet.</summary>
    public Toggle Toggle => GetComponent<Toggle>()!;

    public T TabObject
    {
        get => tabObject;
        set
        {
            tabObject = value;
            if (Title)
                Title.Say(value?.ToString() ?? "");
        }
    }

    public void SetSelectAction(Action<T>? action) => SelectAction = action;

    protected override void OnCreated() => Toggle.OnValueChanged.AddListener(OnToggleValueChanged);

    protected override void OnDestroyed()
    {
        if (Toggle)
            Toggle.OnValueChanged.RemoveListener(OnToggleValueChanged);
    }

    void OnToggleValueChanged(bool on)
    {
        if (on)
            SelectAction?.Invoke(TabObject);
    }
}
