namespace Nimbo;

public enum RewardDeliveryType
{
    GRANT_IMMEDIATELY,
    SEND_TO_INBOX,
}

/// <summary>How the rewards of a set of tasks reach the player.</summary>
public sealed class RewardDelivery
{
    public RewardDeliveryType DeliveryType;
    public string NotificationTitle = "";
    public string NotificationMessage = "";
}
