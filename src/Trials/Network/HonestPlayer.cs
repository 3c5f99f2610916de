using System.Text.Json.Nodes;
using Nimbo;
using ZarnNetwork;

namespace ZarnTrials;

/// <summary>
/// Simulates an honest player on a game server, who waits in a room, gets paid for drives, and looks at items, clan, and chat. Records how
/// long the responses take.
/// </summary>
sealed class HonestPlayer : IDisposable
{
    const double MessageSeconds = 0.1;
    const double CallSeconds = 0.5;
    const double MaxFrameSeconds = 0.03;
    const int Pay = 50;
    const int PartPrice = 15;
    const string Part = "eng21";
    const string Money = "CR";

    readonly AccountLine accounts;
    readonly SiegeGuest guest;
    readonly (string Function, object Body)[] habits;
    readonly string clan;
    int habit;
    int earned;
    double nextMessage;
    double nextCall;
    double lastFrame;
    bool wasReady = true;

    public HonestPlayer(GameServerAddress server, string name)
    {
        Name = name;
        accounts = new(server, name);
        accounts.Ask("GrantItemsToProfile", new GrantItemsToProfileRequest { ItemsIDs = [LoginForm.DefaultCarID] });
        accounts.Call("UpdateUserData", new UpdateUserDataRequest { Data = new() { ["ccar"] = LoginForm.DefaultCarID } });
        clan = (string)
            accounts.Ask(
                "CreateClan",
                new FunctionCreateClanRequest
                {
                    EntityID = accounts.Session.EntityId,
                    DisplayName = $"{name}s",
                    Visibility = ClanVisibility.BY_REQUEST,
                }
            )!["ClanID"]!;
        foreach (var isGift in (bool[])[true, false])
        {
            var bought = accounts.Call(
                "PurchaseItem",
                new PurchaseItemRequest
                {
                    ItemId = Part,
                    CatalogVersion = "NimboItems",
                    VirtualCurrency = Money,
                    Price = PartPrice,
                }
            )!["Items"]![0]!["ItemInstanceId"]!;
            if (isGift)
                accounts.Ask(
                    "TransferItemFromProfileToClan",
                    new FunctionClanTransferItemRequest { ClanID = clan, ItemInstanceID = (string)bought! }
                );
        }
        habits =
        [
            ("GetMessagesFromChat", new GetChatMessagesRequest { ChatID = NimboConstants.ChatGlobalID, Count = 10 }),
            ("AddProfileVirtualCurrency", new FunctionChangeCurrencyRequest { Code = Money, Amount = Pay }),
            ("GetProfileInventory", new FunctionBaseRequest()),
            ("GetClanMembers", new FunctionGetClanProfilesRequest { ClanID = clan }),
            ("UpdateProfileOnlineState", new FunctionUpdateOnlineRequest { OnlineThreshold = 30_000 }),
            ("GetLeaderboard", new FunctionGetLeaderboardRequest { StatisticName = StatisticNames.Experience, MaxCount = 20 }),
        ];
        guest = new(server, accounts.Session) { Heard = Hear };
    }

    public string Name { get; }

    /// <summary>IDs of everything that belongs to the player and the clan, as targets for attackers.</summary>
    public string[] Ids =>
        [
            accounts.Session.PlayFabId,
            accounts.Session.EntityId,
            clan,
            .. accounts.Ask("GetProfileInventory")!["Instances"]!.AsArray().Select(static one => (string)one!["ItemInstanceId"]!),
        ];

    public Waits Messages { get; private set; } = new();
    public Waits Calls { get; private set; } = new();
    public int Disconnections => guest.Connections - 1;
    public string? Refused { get; private set; }

    public void ResetCounts() => (Messages, Calls) = (new(), new());

    /// <summary>Ends the wait for the response to the player's own message. Other changes of the room don't count.</summary>
    void Hear(ClientMatchMessage message)
    {
        if (
            message.clientMatchOperation != ClientMatchOperation.UpdateRoom
            || message.playerInfos is not [var own, ..]
            || own.ready == wasReady
        )
            return;
        wasReady = own.ready;
        Messages.End();
    }

    public void Frame(double now)
    {
        // The attackers run in the same frames and may delay them, which isn't the server's fault.
        if (now - lastFrame > MaxFrameSeconds)
            Messages.Exclude(now - lastFrame - MaxFrameSeconds);
        lastFrame = now;
        guest.Frame();
        if (guest is { IsAccepted: true, HasAsked: false })
            guest.Ask(ServerMatchOperation.Create, text: $"{Name}'s room");
        if (guest.Room != default && now >= nextMessage && Messages.Begin())
        {
            nextMessage = now + MessageSeconds;
            guest.Ask(ServerMatchOperation.Ready);
        }
        if (now >= nextCall && Calls.Begin())
        {
            nextCall = now + CallSeconds;
            var (own, (function, body)) = (Calls, habits[habit++ % habits.Length]);
            accounts.Send(function, body, refusal =>
            {
                own.End();
                if (refusal is not null)
                    Refused = $"{function}: {refusal}";
                else if (function == "AddProfileVirtualCurrency")
                    earned += Pay;
            });
        }
        guest.Frame();
    }

    public void Say(string text) =>
        accounts.Ask(
            "SendMessageToChat",
            new FunctionSendChatMessageRequest
            {
                ChatID = NimboConstants.ChatGlobalID,
                SenderProfileID = accounts.Session.PlayFabId,
                MessageBody = text,
            }
        );

    /// <summary>Whether the public chat still shows a message.</summary>
    public bool CanRead(string text) =>
        accounts
            .Ask(
                "GetMessagesFromChat",
                new GetChatMessagesRequest { ChatID = NimboConstants.ChatGlobalID, Count = NimboConstants.MaxChatHistory }
            )!
            .ToJsonString()
            .Contains(text, StringComparison.Ordinal);

    /// <summary>Describes everything that the player owns, except for the money earned meanwhile.</summary>
    public string Describe()
    {
        SpinWait.SpinUntil(() => Calls.Begin(), TimeSpan.FromSeconds(10));
        Calls = new();
        var money = accounts.Ask("GetProfileVirtualCurrency")!["Currencies"]!;
        var inClan = new FunctionIDRequest { ID = clan };
        return new JsonObject
        {
            ["cash"] = (int)money[Money]!["Value"]! - earned,
            ["gold"] = (int)money["GD"]!["Value"]!,
            ["gems"] = (int)money["UQ"]!["Value"]!,
            ["things"] = accounts.Ask("GetProfileInventory"),
            ["data"] = accounts.Call("GetUserData", new GetUserDataRequest()),
            ["clan"] = accounts.Ask("GetClanFullInformation", new FunctionClanRequest { ClanID = clan }),
            ["chest"] = accounts.Ask("GetClanInventory", inClan),
            ["clansMoney"] = accounts.Ask("GetClanVirtualCurrency", inClan),
            ["letters"] = accounts.Ask("GetNotifications", new FunctionGetNotificationsRequest { MaxCount = 100 }),
        }.ToJsonString();
    }

    public void Dispose()
    {
        guest.Leave();
        accounts.Dispose();
    }
}
