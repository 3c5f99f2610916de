using Nimbo;

namespace ZarnServices;

/// <summary>Prepares a player who has just signed in, and returns the data that the game starts with.</summary>
[CloudFunctions]
static class PostAuthFunctions
{
    sealed class Welcome
    {
        public bool IsDone;
    }

    public static FunctionPostLoginResult GetPostAuthData(PlayerCall call, FunctionPostLoginRequest body)
    {
        if (call.Players.Get(call.Player).DisplayName.Length == 0 && body.AuthGenerateName)
            call.Players.SetDisplayName(call.Player, DisplayNames.Generate(call, body.RandomNamePrefix));
        WelcomeOnce(call);
        SimulatedPlayers.Welcome(call);

        var player = call.Players.Get(call.Player);
        var content = call.Content;
        var clan = body.PreloadClan ? new Clans(call).MembershipOf(player.Id) : null;
        return new()
        {
            ProfileID = player.Id,
            DisplayName = player.DisplayName,
            AvatarID = body.PreloadAccountData ? player.AvatarId : "",
            PlayerLevelInfo = body.PreloadPlayerLevel ? Levels.Of(call, player.Id) : null,
            ItemsResult = body.LoadItems == LoadCatalogItems.SINGLE_CALL ? new() { Catalog = [.. content.Catalog("NimboItems")] } : null,
            CategoriesResult = content.CategoryTexts,
            CurrencyPacksIDs = Ids("NimboCurrency"),
            CalendarCatalogIDs = Ids("NimboCalendar"),
            TicketsCatalogIDs = Ids("NimboBattlePass"),
            ProfileChatData = new() { IsModerator = player.IsModerator, BanDictionary = ChatBans.Of(call) },
            ClanID = clan?.Clan,
            ClanRoleID = clan?.Role,
            ClanEntity = clan is null ? null : new Clans(call).SummaryOf(player.Id, NimboClanConstraints.Full()),
            OverridedNewPlayerValue = body.NewlyCreated,
            Recipes = content.Recipes,
            Upgrades = content.Upgrades,
            LootboxTable = content.Lootboxes,
        };

        List<string> Ids(string version) => [.. content.Catalog(version).Select(item => item.ItemId)];
    }

    /// <summary>
    /// Gives each player the welcome gifts once. Doesn't rely on the client, which may have lost the connection during its first sign-in.
    /// </summary>
    static void WelcomeOnce(PlayerCall call)
    {
        if (call.State<Welcome>("welcome").IsDone)
            return;
        call.SaveState("welcome", new Welcome { IsDone = true });
        if (call.Content.Levels.RegistrationPrize is { } prize)
            Rewards.Grant(call, prize);
        if (call.Content.WelcomeOffer is { Length: > 0 } offer)
            new Offers(call, new Stores(call, PlayerTime.Of(call))).Give(offer);
    }
}
