namespace Nimbo;

// Requests to the notification module.

public sealed class NimboGetNotificationsRequest
{
    public NotificationRequest Request;
    public string SpecificCategory = "";
}

public sealed class NimboSendNotificationRequest
{
    public string ToProfileID = "";
    public ProfileNotificationTemplate NotificationTemplate = new();
}

// Requests and responses of the inbox's cloud functions.

public sealed class FunctionGetNotificationsRequest : FunctionBaseRequest
{
    public NotificationRequest Request;
    public int MaxCount;
    public string Category = "";
}

public sealed class FunctionSendNotificationToProfileRequest : FunctionBaseRequest
{
    public string ToProfileID = "";
    public ProfileNotificationTemplate? NotificationTemplate;
}

public sealed class FunctionSendNotificationRequest : FunctionBaseRequest
{
    public string NotificationID = "";
}

public sealed class FunctionGetNotificationsResult
{
    public List<NimboNotification> Notifications = [];
}

public sealed class FunctionModifyNotificationResult
{
    public NimboNotification? Notification;
}

public sealed class FunctionClaimNotificationRewardResult
{
    public GrantRewardResult? RewardResult;
    public NimboNotification? Notification;
}

public sealed class FunctionSendNotificationResult
{
    public NimboNotification? Notification;
}

public sealed class FunctionGetNotificationLastUpdateResult
{
    public long? LastUpdateTicks;
}

// Results of the notification module.

public sealed class NimboGetNotificationsResult : NimboBaseResult
{
    public List<NimboNotification> Notifications = [];
}

public sealed class NimboModifyNotificationResult : NimboBaseResult
{
    public NimboNotification? Notification;
}

public sealed class NimboClaimNotificationRewardResult : NimboBaseResult
{
    public GrantRewardResult? RewardResult;
    public NimboNotification? Notification;
}

public sealed class NimboSendNotificationResult : NimboBaseResult
{
    public NimboNotification? Notification;
}
