namespace Nimbo.UI;

/// <summary>Reports the value of the selected toggle.</summary>
public abstract class TogglesListener<T> : Component
    where T : struct, Enum
{
    [Authored]
    public SceneObject[] AllTabs = [];

    public event Action<T>? OnTabSelected;

    [Runtime]
    public T ActiveTab { get; private set; }

    protected abstract T MeaningOf(SceneObject tab);

    protected override void OnCreated()
    {
        foreach (var tab in AllTabs)
            tab.GetComponent<Toggle>()!.OnValueChanged.AddListener(OnToggleSelected);
    }

    protected override void OnDestroyed()
    {
        foreach (var tab in AllTabs)
            if (tab)
                tab.GetComponent<Toggle>()!.OnValueChanged.RemoveListener(OnToggleSelected);
    }

    public void OnToggleSelected(bool isOn)
    {
        if (!isOn || Array.Find(AllTabs, static tab => tab.GetComponent<Toggle>()!.IsOn) is not { } chosen)
            return;
        ActiveTab = MeaningOf(chosen);
        OnTabSelected?.Invoke(ActiveTab);
    }
}
