using System.Text.Json.Nodes;
using Nimbo;
using ZarnServices;

namespace ZarnTrials;

/// <summary>
/// Simulates one player's career, race by race, with the service calls that the game makes. The player enters the race that pays best, and
/// buys the next better car as soon as possible. Until then, the player buys any upgrade that costs little compared with that car.
/// </summary>
sealed class Career(Game game, CareerPlayer player)
{
    const string FirstCarId = "car16";
    const string Workshop = "workshop_";

    /// <summary>Maximum price of an upgrade, as a share of the next car's price.</summary>
    const double UpgradeShare = 0.03;

    /// <summary>Minimum gain in rating that makes another car worth buying.</summary>
    const int ClearlyBetter = 80;

    static readonly char[] Digits = [.. "0123456789"];

    readonly BackendConsole console = new(game);
    readonly Random random = new(1);
    readonly Dictionary<string, CatalogItem> items = ServiceContent.Make().Catalog(FabItems.Catalog).ToDictionary(item => item.ItemId);
    readonly HashSet<string> owned = [FirstCarId];
    readonly int[] levels = new int[UpgradePart.All.Length];

    string car = FirstCarId;
    int races;
    int wins;
    int winsAtLastCar;
    int upgrades;
    int level;
    int passLevels;

    /// <summary>
    /// Descriptions of the better cars that the player has bought, with the wins needed for each. The dream car is included.
    /// </summary>
    public JsonArray Cars { get; } = [];

    public int MaxWinsBetweenCars { get; private set; }
    public int RacesToFirstUpgrade { get; private set; }

    /// <summary>True once the player owns the dream car, which is sold for gems.</summary>
    public bool IsOver => owned.Contains(Dream);

    string Dream => items.Values.First(item => item.Tags is ["cars", ..] && PriceOf(item.ItemId, "UQ") > 0).ItemId;
    int Rating => RatingOf(car) + UpgradePart.All.Select((part, i) => part.Points * levels[i]).Sum();
    int Cash => Balance("CR");
    int Gold => Balance("GD");

    public void Begin()
    {
        var login = BackendTasks.Call<NimboLoginResult>(done => NimboModule.Get<NimboAuthModule>().LoginWithCustomID(player.Name, done));
        Wait(login);
        Wait(FirstCar.Ensure(FirstCarId));
    }

    /// <summary>
    /// Claims the daily reward, the spins of the wheel, and everything else that is waiting. On some days, also does two daily tasks.
    /// </summary>
    public void BeginDay(int day)
    {
        game.Clock.Shift += TimeSpan.FromHours(23);
        var calendar = Call("GetCalendar", new { CalendarID = "dailylogin" })!;
        Try("PickupCalendarReward", new { CalendarID = "dailylogin", Index = (int)calendar["CurrentIndex"]! });
        while (Try("SpinRoulette", new { })) { }
        foreach (var goal in (string[])["wins", "cars", "upgrades"])
            Try("PickupAchievementReward", new { ID = goal });
        while (Try("GetRewardFromBattlePassInstance", new { BattlePassID = "season", LevelIndex = passLevels }))
            passLevels++;
        if (day % player.DoesTasksEvery != 0)
            return;
        Try(
            "AddProfileTaskPoints",
            new
            {
                TasksPoolID = "dailytasks",
                TaskID = "play25min",
                Points = 25,
            }
        );
        Try(
            "AddProfileTaskPoints",
            new
            {
                TasksPoolID = "dailytasks",
                TaskID = "drive5km",
                Points = 5,
            }
        );
    }

    public void EndDay()
    {
        foreach (var task in (string[])["win2race", "play25min", "drive5km"])
            Try("PickupProfileTaskReward", new { TasksPoolID = "dailytasks", TaskID = task });
    }

    public void Race()
    {
        races++;
        game.Clock.Shift += TimeSpan.FromMinutes(5);
        var race = AllRaces.List.Where(one => one.RequiredPoints <= Rating).MaxBy(one => one.Rewards[0][0].rewardCount)!;
        var position = random.Next(10) < player.WinsOutOfTen ? 0 : random.Next(1, race.Rewards.Length);
        foreach (var reward in race.Rewards[position])
            Earn(reward.rewardTypeSTR, reward.rewardCount);
        foreach (var bonus in race.BonusRewards[position].Where(bonus => random.Next(100) < bonus.bonusPercent))
            Earn(bonus.rewardBonusTypeSTR, GamePlayManager.PaymentsOfBonus * bonus.rewardBonusCount);
        if (position == 0)
        {
            wins++;
            Try(
                "AddProfileTaskPoints",
                new
                {
                    TasksPoolID = "dailytasks",
                    TaskID = "win2race",
                    Points = 1,
                }
            );
        }
        while (BuyDream() || BuyCar() || Upgrade() || Collect()) { }
    }

    public JsonNode Describe(int hour) =>
        $"{hour} h: {car} {ClassOf(car)} {Rating}, {wins} wins, {Cash} cash, {Gold} gold, "
        + $"{Wishes} to spend, {Balance("UQ")} gems, {upgrades} upgrades, level {level}, {owned.Count} cars";

    void Earn(string kind, int amount)
    {
        if (kind == "XP")
            level = (int)Call("AddExperienceToPlayer", new { ExpToAdd = amount })!["CurrentLevel"]!;
        else
            Call("AddProfileVirtualCurrency", new { Code = kind, Amount = amount });
    }

    // ---- Spending ----

    /// <summary>Total price of the cars and looks that the player could still buy.</summary>
    long Wishes =>
        items
            .Values.Where(item =>
                !owned.Contains(item.ItemId) && CustomData.Read<NimboDefaultData>(item.CustomData) is { IsEquippable: true }
            )
            .Sum(item => PriceOf(item.ItemId, "CR"));

    /// <summary>Buys the dream car, which isn't sold for cash.</summary>
    bool BuyDream()
    {
        if (Balance("UQ") < PriceOf(Dream, "UQ") || !owned.Add(Dream))
            return false;
        Buy(Dream, "UQ", PriceOf(Dream, "UQ"));
        Cars.Add($"{Dream} {ClassOf(Dream)} {RatingOf(Dream)}: after {wins} wins in all");
        return true;
    }

    /// <summary>Once no better car is left, buys the most expensive car that the player can afford.</summary>
    bool Collect()
    {
        var cash = Cash;
        if (Better().Any())
            return false;
        var next = items
            .Values.Where(item => item.Tags is ["cars", ..] && !owned.Contains(item.ItemId))
            .Select(item => item.ItemId)
            .Where(id => PriceOf(id, "CR") is var price && price > 0 && price <= cash)
            .MaxBy(id => PriceOf(id, "CR"));
        if (next is null)
            return false;
        Buy(next, "CR", PriceOf(next, "CR"));
        return owned.Add(next);
    }

    /// <summary>Buys the best car that the player can afford.</summary>
    bool BuyCar()
    {
        var cash = Cash;
        var best = Better().Where(one => PriceOf(one, "CR") <= cash).MaxBy(RatingOf);
        if (best is null)
            return false;
        Buy(best, "CR", PriceOf(best, "CR"));
        owned.Add(best);
        Cars.Add($"{best} {ClassOf(best)} {RatingOf(best)}: {wins - winsAtLastCar} wins, {PriceOf(best, "CR")} cash");
        MaxWinsBetweenCars = Math.Max(MaxWinsBetweenCars, wins - winsAtLastCar);
        car = best;
        winsAtLastCar = wins;
        Array.Clear(levels);
        return true;
    }

    IEnumerable<string> Better() =>
        items
            .Values.Where(item =>
                item.Tags is ["cars", ..]
                && PriceOf(item.ItemId, "CR") > 0
                && !owned.Contains(item.ItemId)
                && RatingOf(item.ItemId) >= RatingOf(car) + ClearlyBetter
            )
            .Select(item => item.ItemId);

    /// <summary>Buys an upgrade, either for gold or for cash and parts from the workshop.</summary>
    bool Upgrade()
    {
        var (cash, gold) = (Cash, Gold);
        var maxPrice = Better().Select(one => PriceOf(one, "CR") * UpgradeShare).DefaultIfEmpty(double.MaxValue).Min();
        foreach (var part in Enumerable.Range(0, UpgradePart.All.Length).Where(i => levels[i] < 5).OrderBy(i => levels[i]))
        {
            var id = UpgradePart.All[part].ItemOf(levels[part] + 1, car);
            var isGold = PriceOf(id, "GD") <= gold;
            if (
                !isGold
                && !(
                    NeedsOf(id).Sum(need => need.Count * PriceOf(need.Id, "CR")) + PriceOf(id, "CR") is var whole
                    && whole <= maxPrice
                    && whole <= cash
                )
            )
                continue;
            if (!isGold)
                foreach (var (resource, count) in NeedsOf(id))
                    Provide(resource, count);
            var currency = isGold ? "GD" : "CR";
            Call(
                "ExecuteCloudScript",
                new
                {
                    FunctionName = "raisePart",
                    FunctionParameter = new
                    {
                        partLevel = id,
                        currency,
                        price = PriceOf(id, currency),
                    },
                }
            );
            levels[part]++;
            if (upgrades++ == 0)
                RacesToFirstUpgrade = races;
            return true;
        }
        return false;
    }

    /// <summary>Buys the parts that are missing.</summary>
    void Provide(string resource, int count)
    {
        var owned = Call("GetProfileInventory", new { })!["Instances"]!
            .AsArray()
            .Where(item => (string)item!["ItemId"]! == resource)
            .Sum(item => (int?)item!["RemainingUses"] ?? 1);
        for (; owned < count; owned++)
            Buy(resource, "CR", PriceOf(resource, "CR"), Workshop + resource.TrimEnd(Digits));
    }

    string Buy(string item, string currency, int price, string? store = null) =>
        (string)
            Call(
                "PurchaseItem",
                new
                {
                    ItemId = item,
                    CatalogVersion = FabItems.Catalog,
                    VirtualCurrency = currency,
                    Price = price,
                    StoreId = store,
                }
            )!["Items"]![0]!["ItemInstanceId"]!;

    // ---- The catalog ----

    int PriceOf(string item, string currency) => (int)items[item].VirtualCurrencyPrices!.GetValueOrDefault(currency);

    int RatingOf(string id) => CustomData.Read<Nimbo.CarData>(items[id].CustomData)!.ppBase;

    string ClassOf(string id) => CustomData.Read<Nimbo.CarData>(items[id].CustomData)!.cls;

    /// <summary>Parses a list of required parts, like "x3_2_1_eng21,x2_2_2_eng22".</summary>
    IEnumerable<(string Id, int Count)> NeedsOf(string levelItem) =>
        items[levelItem]
            .Description.Split(',')
            .Select(row => row.Split('_'))
            .Select(row => (row[3], int.Parse(row[0][1..], System.Globalization.CultureInfo.InvariantCulture)));

    // ---- The service ----

    int Balance(string code) => (int)Call("GetProfileVirtualCurrency", new { })!["Currencies"]![code]!["Value"]!;

    JsonNode? Call(string function, object body)
    {
        var answer = console.Run($"{function} {System.Text.Json.JsonSerializer.Serialize(body)}");
        Wait(answer);
        return answer.GetAwaiter().GetResult() is { Length: > 0 } json ? JsonNode.Parse(json) : null;
    }

    /// <summary>Returns false if the service refuses the call, for example because there is nothing to claim.</summary>
    bool Try(string function, object body)
    {
        try
        {
            Call(function, body);
        }
        catch (ConsoleRefusal)
        {
            return false;
        }
        return true;
    }

    void Wait(Task answer)
    {
        while (!answer.IsCompleted)
            game.Frame(ScriptPlayer.FrameSeconds);
        answer.GetAwaiter().GetResult();
    }
}
