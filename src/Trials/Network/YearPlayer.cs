using System.Text.Json.Nodes;
using Nimbo;

namespace ZarnTrials;

/// <summary>
/// A player who spends a year on the account service, without a game: drives a few races each evening, and now and then signs in, writes in
/// a chat, and claims what the inbox holds.
/// </summary>
sealed class YearPlayer(IServiceTransport service, int number) : OutsidePlayer(service, "Year", number)
{
    const int RacesPerEvening = 3;
    const int MinutesPerRace = 8;
    const int KilometersPerRace = 6;
    const int DaysSignedIn = 7;
    const int DaysBetweenMessages = 10;

    /// <summary>One player in this many never looks into the inbox.</summary>
    const int CarelessInterval = 10;

    readonly int number = number;

    /// <summary>In milliseconds. Half of the players live eight time zones away.</summary>
    int ZoneOffset => number % 2 == 0 ? 0 : (int)TimeSpan.FromHours(-8).TotalMilliseconds;

    public override void SignIn()
    {
        base.SignIn();
        Ask("GetTasksForProfile", new FunctionProfileTasksRequest { TasksPoolID = "dailytasks", TimeZone = ZoneOffset });
    }

    public void PlayEvening(int day)
    {
        if ((day + number) % DaysSignedIn == 0)
            SignIn();
        Ask("UpdateProfileOnlineState", new FunctionUpdateOnlineRequest { OnlineThreshold = 30_000 });
        Drive(RacesPerEvening, wins: (day + number) % (RacesPerEvening + 1));
        if ((day + number) % DaysBetweenMessages != 0)
            return;
        Ask(
            "SendMessageToChat",
            new FunctionSendChatMessageRequest
            {
                ChatID = NimboConstants.ChatGlobalID,
                SenderProfileID = Id,
                MessageBody = "Who comes to the port?",
            }
        );
        if (number % CarelessInterval == 0)
            return;
        foreach (var letter in OpenLetters())
            Ask(
                (bool)letter["HasReward"]! ? "ClaimNotificationReward" : "ReadNotification",
                new FunctionIDRequest { ID = (string)letter["InstanceID"]! }
            );
    }

    /// <summary>Sends the earnings of all races in one call.</summary>
    void Drive(int races, int wins)
    {
        var earning = new Earning
        {
            Player = Id,
            Things =
            [
                new() { Type = "CR", Count = 100 * races + 300 * wins },
                new() { Type = EarnedThing.Experience, Count = 40 * races + 70 * wins },
            ],
            Points = new()
            {
                ["play25min"] = MinutesPerRace * races,
                ["play125min"] = MinutesPerRace * races,
                ["drive5km"] = KilometersPerRace * races,
                ["drive25km"] = KilometersPerRace * races,
            },
        };
        if (wins > 0)
            earning.Points["win2race"] = wins;
        Call(
            "ExecuteCloudScript",
            new ExecuteCloudScriptRequest
            {
                FunctionName = "takeEarning",
                FunctionParameter = new Dictionary<string, object> { ["earning"] = earning },
            }
        );
    }

    List<JsonNode> OpenLetters() =>
        [
            .. Ask("GetNotifications", new FunctionGetNotificationsRequest { MaxCount = 100, Category = NotificationsData.ALL_CATEGORY })![
                "Notifications"
            ]!
                .AsArray()
                .Select(static letter => letter!)
                .Where(static letter => !(bool)letter["Read"]! || (bool)letter["HasReward"]! && !(bool)letter["Rewarded"]!),
        ];
}
