using Nimbo;

namespace ZarnServices;

[CloudFunctions, RunsSimulatedPlayers]
static class InboxFunctions
{
    const int MaxTitleLength = 100;
    const int MaxMessageLength = 2000;
    const int MaxDataLength = 4000;

    public static FunctionGetNotificationsResult GetNotifications(PlayerCall call, FunctionGetNotificationsRequest body) =>
        new()
        {
            Notifications =
            [
                .. Inbox
                    .Of(call)
                    .Where(letter =>
                        (int)letter.Target == (int)body.Request
                        && (body.Category is "" or NotificationsData.ALL_CATEGORY || letter.Category == body.Category)
                    )
                    .Take(Math.Clamp(body.MaxCount, 0, NotificationsData.MAX_NOTIFICATIONS_LENGTH)),
            ],
        };

    [Polled]
    public static FunctionBadgeResult GetNotificationBadge(PlayerCall call, FunctionBaseRequest body) =>
        new() { Count = Inbox.Of(call).Count(letter => !letter.ReadAndRewarded()) };

    public static FunctionModifyNotificationResult ReadNotification(PlayerCall call, FunctionIDRequest body)
    {
        var letter = Inbox.Get(call, body.ID);
        letter.Read = true;
        Inbox.Save(call, letter);
        return new() { Notification = letter };
    }

    public static FunctionClaimNotificationRewardResult ClaimNotificationReward(PlayerCall call, FunctionIDRequest body)
    {
        var letter = Inbox.Get(call, body.ID);
        if (letter is not { HasReward: true, Reward: { } reward })
            throw new Refusal("There's nothing to claim in this message.", ErrorCode.REWARD_NOT_FOUND);
        if (letter.Rewarded)
            throw new Refusal("You've already claimed that reward.", ErrorCode.ALREADY_REWARDED);
        (letter.Read, letter.Rewarded, letter.Reward) = (true, true, PlayerPass.ReplaceOwnedPrize(call, reward));
        Inbox.Save(call, letter);
        return new() { RewardResult = Rewards.Grant(call, letter.Reward), Notification = letter };
    }

    public static FunctionModifyNotificationResult RemoveNotificationReward(PlayerCall call, FunctionIDRequest body)
    {
        var letter = Inbox.Get(call, body.ID);
        Inbox.Remove(call, letter);
        return new() { Notification = letter };
    }

    /// <summary>Sends a letter to a player. Only moderators may attach a reward, because nobody pays for it.</summary>
    [InternalOnly]
    public static FunctionSendNotificationResult SendNotificationToProfile(PlayerCall call, FunctionSendNotificationToProfileRequest body)
    {
        var receiver = call.Players.Get(body.ToProfileID);
        var template = body.NotificationTemplate ?? throw new Refusal("The message is empty.", ErrorCode.INVALID_INPUT);
        if (template.RewardObject is not null && !call.Players.Get(call.Player).IsModerator)
            throw new Refusal("Only moderators can send rewards.", ErrorCode.NOT_ENOUGH_RIGHTS);
        if (string.IsNullOrWhiteSpace(template.Title + template.Message))
            throw new Refusal("The message is empty.", ErrorCode.INVALID_INPUT);
        if (
            template.Title.Length > MaxTitleLength
            || template.Message.Length > MaxMessageLength
            || template.RawCustomData.Length > MaxDataLength
        )
            throw new Refusal("The message is too long.", ErrorCode.INVALID_INPUT);
        if (Inbox.IsFull(call, receiver.Id))
            throw new Refusal("That player's inbox is full.", ErrorCode.ACTION_BLOCKED);
        (template.Title, template.Message) = (ChatTexts.Clean(call, template.Title), ChatTexts.Clean(call, template.Message));
        return new() { Notification = Inbox.Send(call, receiver.Id, NimboNotification.FromProfileTemplate(template)) };
    }
}
