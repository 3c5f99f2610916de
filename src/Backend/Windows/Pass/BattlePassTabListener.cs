namespace Nimbo.UI;

/// <summary>The tabs of a pass. Each time the window opens, the first one is selected.</summary>
public sealed class BattlePassTabListener : Component
{
    [Authored]
    public ToggleGroup ToggleGroup = null!;

    public event Action<BattlePassTab>? OnTabSelected;

    [Runtime]
    public BattlePassTab[] AllTabs { get; private set; } = [];

    public BattlePassTab ActiveTab => Array.Find(AllTabs, static tab => tab.IsActive) ?? AllTabs[0];

    protected override void OnCreated() => AllTabs = GetComponentsInChildren<BattlePassTab>(includeInactive: true);

    protected override void OnStart()
    {
        foreach (var tab in AllTabs)
            tab.OnTabSelected += OnToggleSelected;
    }

    protected override void OnDisabled()
    {
        ToggleGroup.AllowsNone = true;
        foreach (var tab in AllTabs)
            tab.toggle.IsOn = false;
        ToggleGroup.AllowsNone = false;
        AllTabs[0].Activate();
    }

    protected override void OnDestroyed()
    {
        foreach (var tab in AllTabs)
            tab.OnTabSelected -= OnToggleSelected;
    }

    public void HideAll()
    {
        foreach (var tab in AllTabs)
            tab.SceneObject.SetActive(false);
    }

    public void OnToggleSelected(BattlePassTab tab) => OnTabSelected?.Invoke(tab);
}
