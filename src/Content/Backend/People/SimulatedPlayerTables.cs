using System.Globalization;
using ZarnServices;

namespace ZarnContent;

/// <summary>The simulated players, and what they can talk about: the game's real cars, places, and events.</summary>
static class SimulatedPlayerTables
{
    /// <summary>Words that players use for each place, and the spots that they mention.</summary>
    static readonly Dictionary<string, (string[] Words, string[] Spots)> places = new()
    {
        ["Marlow Raceway"] = (
            ["marlow", "raceway", "circuit", "track", "pist", "pista"],
            ["the first turn", "the hairpin", "the turns by the lake", "the end of the long straight"]
        ),
        ["Kaltmoor Pass"] = (
            ["kaltmoor", "pass", "mountain", "mountains", "hairpins", "dağ", "montanha"],
            ["the tunnel", "the last hairpin", "the bridge over the gorge", "the turn above the village"]
        ),
        ["Port Ardin"] = (
            ["ardin", "port", "harbour", "harbor", "town", "quay", "docks", "liman", "porto"],
            ["the quay", "the corner by the church", "the end of the boulevard", "the gate"]
        ),
        ["Redstone Quarry"] = (
            ["redstone", "quarry", "gravel", "dirt", "jump", "ocak", "pedreira"],
            ["the jump", "the dam by the lake", "the tire stacks", "the long slide at the far end"]
        ),
    };

    public static SimulatedPlayerContent Make() =>
        new()
        {
            Names = PeopleNames.All,
            Clans = FirstClans.All,
            Cars =
            [
                .. CarItems
                    .Cars.Select(car => ItemCatalog.Items[car.Id])
                    .Select(item => new TalkCar(
                        item.DisplayName,
                        CarFigures.Of(item.ItemId).Tier.Letter,
                        PriceOf(item.VirtualCurrencyPrices!)
                    )),
            ],
            Places =
            [
                .. AllRaces
                    .List.GroupBy(race => race.Title)
                    .Select(races => new TalkPlace(
                        races.Key,
                        places[races.Key].Words,
                        places[races.Key].Spots,
                        [.. races.Select(race => CarTier.All.Last(tier => tier.MinRating <= race.RequiredPoints).Letter)]
                    )),
            ],
            Events = [.. ServerEvents.Make().Select(one => one.Shown.DisplayName)],
            Talks = Conversations.Public,
            ClanTalks = Conversations.InClan,
            Presents = Conversations.GiftMessages,
            Arrivals = Conversations.NewMemberMessages,
            Openings = Conversations.Greetings,
            Answers = Replies.All,
        };

    static string PriceOf(Dictionary<string, uint> prices)
    {
        if (prices.First() is var (code, amount))
            return amount.ToString("N0", CultureInfo.InvariantCulture) + (code == "UQ" ? " gems" : " cash");
        return "";
    }
}
