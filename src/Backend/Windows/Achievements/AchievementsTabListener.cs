namespace Nimbo.UI;

/// <summary>Tells which tab was chosen.</summary>
public sealed class AchievementsTabListener : Component
{
    [Authored] public SceneObject[] AllTabs = [];

    public event Action<TasksState>? OnTabSelected;
    [Runtime] public TasksState ActiveTab { get; private set; }

    protected override void OnCreated()
    {
        foreach (var tab in AllTabs) tab.GetComponent<Toggle>()!.OnValueChanged.AddListener(OnToggleSelected);
    }

    protected override void OnDestroyed()
    {
        foreach (var tab in AllTabs)
            if (tab) tab.GetComponent<Toggle>()!.OnValueChanged.RemoveListener(OnToggleSelected);
    }

    public void OnToggleSelected(bool isOn)
    {
        if (!isOn || Array.Find(AllTabs, static tab => tab.GetComponent<Toggle>()!.IsOn) is not { } chosen) return;
        ActiveTab = chosen.GetComponent<AchievementsTab>()!.GetTabType();
        OnTabSelected?.Invoke(ActiveTab);
    }
}
