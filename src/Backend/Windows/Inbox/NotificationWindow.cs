namespace Nimbo.UI;

/// <summary>The player's inbox: letters at the left, the open one at the right.</summary>
public sealed partial class NotificationWindow : Component
{
    [Authored] public NotificationTitleScroller NotificationScroller = null!;
    [Authored] public NotificationDrawer NotificationDrawer = null!;
    [Authored] public ManualUpdateBadge MessageBadge = null!;
    [Authored] public TextLabel Empty = null!;
    public string SpecificCategory = NotificationsData.ALL_CATEGORY;
    public NotificationRequest Query = NotificationRequest.PROFILE;

    [Runtime] public INotificationCenter Notification { get; private set; } = null!;
    [Runtime] public NotificationPrefabs NotificationPrefabs { get; private set; } = null!;
    [Runtime] public List<NimboNotification> ActiveNotifications { get; private set; } = [];
    /// <summary>The newest: only that one draws.</summary>
    [Runtime] int request;

    protected override void OnCreated()
    {
        (Notification, NotificationPrefabs) = (NimboModule.Get<NimboNotificationModule>(), NimboScriptable.Get<NotificationPrefabs>());
        NotificationDrawer.OnModifyNotification += OnModifyNotification;
        NotificationDrawer.OnRemoveNotification += OnRemoveNotification;
    }

    protected override void OnEnabled()
    {
        NotificationScroller.HideAll();
        NotificationDrawer.Clear();
        Empty.Hidden();
        MessageBadge.UpdateManual(0);
        LoadLetters();
    }

    protected override void OnDisabled() => ActiveNotifications = [];

    public void Close() => SceneObject.SetActive(false);

    void LoadLetters()
    {
        var own = ++request;
        Notification.GetNotificationList(new() { Request = Query, SpecificCategory = SpecificCategory }, answer =>
        {
            if (own != request || !IsActiveAndEnabled) return;
            if (!answer.IsSuccess)
            {
                new PopupViewer().ShowFabError(answer.Error!);
                return;
            }
            ActiveNotifications = [.. answer.Notifications];
            NotificationScroller.Spawn(NotificationPrefabs.NotificationTitle, Rows());
            ShowCount();
        });
    }

    public void OnSelectNotification(NimboNotification letter)
    {
        NotificationDrawer.Open(letter);
        NotificationScroller.Renew(Rows());
    }

    public void OnModifyNotification(NimboNotification changed)
    {
        var index = IndexOf(changed);
        if (index < 0) return;
        ActiveNotifications[index] = changed;
        Redraw();
    }

    public void OnRemoveNotification(NimboNotification removed)
    {
        var index = IndexOf(removed);
        if (index < 0) return;
        ActiveNotifications.RemoveAt(index);
        Redraw();
    }

    int IndexOf(NimboNotification letter) => ActiveNotifications.FindIndex(one => one.InstanceID == letter.InstanceID);

    /// <summary>The player stays where he has scrolled to.</summary>
    void Redraw()
    {
        NotificationScroller.Renew(Rows());
        ShowCount();
    }

    void ShowCount()
    {
        MessageBadge.UpdateManual(ActiveNotifications.Count(static letter => !letter.ReadAndRewarded()));
        Empty.SceneObject.SetActive(ActiveNotifications.Count == 0);
    }

    IEnumerable<NotificationSlotRequest> Rows() =>
        ActiveNotifications.Select(letter => new NotificationSlotRequest(letter, NotificationDrawer.Notification, OnSelectNotification));
}
