namespace Nimbo.UI;

/// <summary>Tells which of the tabs below it was chosen.</summary>
public sealed class LeaderboardTabListener : Component
{
    public event Action<LeaderboardTab>? OnTabSelected;

    [Runtime]
    LeaderboardTab[]? allTabs;

    public LeaderboardTab[] AllTabs => allTabs ??= GetComponentsInChildren<LeaderboardTab>(includeInactive: true).ToArray();

    /// <summary>The first one if none is on.</summary>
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
