namespace Nimbo.UI;

/// <summary>Reports the selected tab of the inbox, and remembers it while the window is closed.</summary>
public sealed class NotificationTabListener : Component
{
    [Authored]
    public NotificationTab[] AllTabs = [];

    public event Action<NotificationMenu>? OnTabSelected;

    [Runtime]
    public NotificationMenu ActiveTab { get; private set; } = NotificationMenu.MESSAGES;

    protected override void OnCreated()
    {
        foreach (var tab in AllTabs)
            tab.SetSelectAction(Select);
    }

    void Select(NotificationMenu tab)
    {
        ActiveTab = tab;
        OnTabSelected?.Invoke(tab);
    }
}
