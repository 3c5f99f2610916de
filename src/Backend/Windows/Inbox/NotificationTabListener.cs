namespace Nimbo.UI;

/// <summary>Tells which of the inbox's tabs was chosen, and keeps it while the window is closed.</summary>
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
