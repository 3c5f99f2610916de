namespace Nimbo.Core;

/// <summary>A tab that stands for a value and reports it when selected.</summary>
public abstract class BaseTab<T> : Component
{
    public TextLabel? Title;

    T tabObject = default!;

    [Runtime]
    public Action<T>? SelectAction { get; private set; }

    /// <summary>Not cached: on a hidden page, the tab may be used before <see cref="OnCreated"/>.</summary>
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
