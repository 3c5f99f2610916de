namespace Nimbo.UI;

/// <summary>Reports which of the tabs below it is selected.</summary>
public sealed class LeaderboardTabListener : Component
{
    public event Action<LeaderboardTab>? OnTabSelected;

    [Runtime]
    LeaderboardTab[]? allTabs;

    public LeaderboardTab[] AllTabs => allTabs ??= GetComponentsInChildren<LeaderboardTab>(includeInactive: true).ToArray();

    /// <summary>The selected tab, or the first one if none is selected.</summary>
    public LeaderboardTab? ActiveTab => Array.Find(AllTabs, static tab => tab.IsActive) ?? AllTabs.FirstOrDefault();

    protected override void OnStart()
    {
        foreach (var tab in AllTabs)
            tab.OnTabSelected += OnToggleSelected;
    }

    protected override void OnDestroyed()
    {
        foreach (var tab in allTabs ?? [])
            tab.OnTabSelected -= OnToggleSelected;
    }

    public void OnToggleSelected(LeaderboardTab tab) => OnTabSelected?.Invoke(tab);
}
