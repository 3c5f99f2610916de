using System.Text.Json;
using System.Text.Json.Serialization;

namespace Nimbo;

public enum NotificationTarget
{
    PROFILE,
    GLOBAL,
}

public enum NotificationRequest
{
    PROFILE,
    GLOBAL,
}

public class NimboNotificationCustomData : NimboBaseCustomData;

/// <summary>A message in the player's inbox, possibly with a reward to claim. Its custom data is compressed.</summary>
public sealed class NimboNotification : ICustomData<NimboNotificationCustomData>
{
    public string ID = "";

    /// <summary>ID of the player's own copy of the message. Calls to <see cref="INotificationCenter"/> use this ID.</summary>
    public string InstanceID = "";

    public DateTime CreatedDate;
    public string Title = "";
    public string Message = "";
    public string Category = "";
    public string ExternalURL = "";
    public bool Read;
    public NotificationTarget Target;
    public bool HasReward;
    public bool VisibleForNewPlayer;
    public bool Rewarded;
    public RewardObject? Reward;
    public string CustomDataClassName { get; set; } = "";
    public string CustomRawData { get; set; } = "";
    public bool CompressCustomData => true;

    public T? GetCustomData<T>()
        where T : NimboNotificationCustomData => CustomData.Read<T>(CustomRawData);

    /// <summary>Whether the player has read the message and claimed its reward, if it has one.</summary>
    public bool ReadAndRewarded() => Read && (!HasReward || Rewarded);

    public static NimboNotification FromRewardDelivery(RewardDelivery delivery, RewardObject reward) =>
        new()
        {
            ID = Guid.NewGuid().ToString(),
            Title = delivery.NotificationTitle,
            Message = delivery.NotificationMessage,
            HasReward = true,
            Reward = reward,
        };

    public static NimboNotification FromProfileTemplate(ProfileNotificationTemplate template) =>
        new()
        {
            ID = Guid.NewGuid().ToString(),
            Title = template.Title,
            Message = template.Message,
            HasReward = template.RewardObject is not null,
            Reward = template.RewardObject,
            CustomRawData = template.RawCustomData,
        };
}
