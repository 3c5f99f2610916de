namespace Nimbo;

/// <summary>Backend calls for the inbox.</summary>
public sealed class FabNotification : FabExecuter
{
    public BackendCall<FunctionGetNotificationsResult> GetNotifications(
        string profileID,
        int maxCount,
        string category,
        NotificationRequest request
    ) =>
        BackendCall.ToFunction<FunctionGetNotificationsResult>(
            AzureFunctions.GetNotifications,
            new FunctionGetNotificationsRequest
            {
                ProfileID = profileID,
                MaxCount = maxCount,
                Category = category,
                Request = request,
            }
        );

    public BackendCall<FunctionModifyNotificationResult> ReadNotification(string profileID, string instanceID) =>
        CallFor<FunctionModifyNotificationResult>(AzureFunctions.ReadNotification, profileID, instanceID);

    public BackendCall<FunctionClaimNotificationRewardResult> ClaimNotificationReward(string profileID, string instanceID) =>
        CallFor<FunctionClaimNotificationRewardResult>(AzureFunctions.ClaimNotificationReward, profileID, instanceID);

    /// <summary>Removes a message, with or without a reward, despite the function's name.</summary>
    public BackendCall<FunctionModifyNotificationResult> RemoveNotification(string profileID, string instanceID) =>
        CallFor<FunctionModifyNotificationResult>(AzureFunctions.RemoveNotificationReward, profileID, instanceID);

    public BackendCall<FunctionBadgeResult> GetNotificationBadge(string profileID) =>
        BackendCall.ToFunction<FunctionBadgeResult>(AzureFunctions.GetNotificationBadge, new FunctionBaseRequest { ProfileID = profileID });

    public BackendCall<FunctionSendNotificationResult> SendNotificationToProfile(
        string profileID,
        string toProfileID,
        ProfileNotificationTemplate template
    )
    {
        template.PrepareCustomData();
        return BackendCall.ToFunction<FunctionSendNotificationResult>(
            AzureFunctions.SendNotificationToProfile,
            new FunctionSendNotificationToProfileRequest
            {
                ProfileID = profileID,
                ToProfileID = toProfileID,
                NotificationTemplate = template,
            }
        );
    }

    static BackendCall<T> CallFor<T>(string function, string profileID, string instanceID) =>
        BackendCall.ToFunction<T>(function, new FunctionIDRequest { ProfileID = profileID, ID = instanceID });
}
