using System.Diagnostics;
using System.Globalization;
using System.Text.Json.Nodes;
using Nimbo;
using Nimbo.UI;

namespace ZarnTrials;

/// <summary>
/// Measures how smoothly the lobby's pages, shops, and windows open and scroll, and whether repeated visits leak memory or objects.
/// </summary>
static class LobbyBenchmark
{
    const int UsualVisits = 10;
    const int FramesOnPage = 30;
    const string Career = "career";

    /// <summary>Number of items that the player owns late in a career.</summary>
    const int CareerItems = 600;

    const double Megabyte = 1 << 20;

    static readonly (string Name, Action Open)[] Pages =
    [
        ("Upgrade", Events.UILobby.UpgradeButtonClicked.Call),
        ("Customize", Events.UILobby.CustomizeButtonClicked.Call),
        .. CarLook.All.Select(static look => (look.Category, (Action)(() => CustomizePanel.Instance!.Open(look.Category)))),
        ("Inventory", Events.UILobby.InventoryButtonClicked.Call),
        ("SelectMode", Events.UILobby.SelectMainModeButtonClicked.Call),
        ("Goals", Events.UILobby.GoalsButtonClicked.Call),
        ("Rewards", Events.UILobby.RewardsButtonClicked.Call),
        ("Items", static () => UIView.ShowWindow(NimboScriptable.Get<InventoryPrefabs>().Inventory)),
        ("Workshop", static () => UIView.ShowWindow(NimboScriptable.Get<CraftPrefabs>().CraftWindow)),
        ("Achievements", static () => UIView.ShowWindow(NimboScriptable.Get<AchievementsPrefabs>().AchievementsWindow)),
        ("Events", static () => UIView.ShowWindow(NimboScriptable.Get<EventsPrefabs>().EventWindow)),
        ("PrizeWheel", static () => UIView.ShowWindow(NimboScriptable.Get<RoulettePrefabs>().RouletteWindow)),
        ("Boxes", static () => UIView.ShowWindow(NimboScriptable.Get<LootboxPrefabs>().LootBoxes)),
        ("Season", OpenSeason),
        ("Profile", Events.UILobby.ProfileButtonClicked.Call),
        ("Store", Events.UILobby.StoreButtonClicked.Call),
        ("StoreWindow", static () => StoreWindow.Open()),
        ("Settings", Events.UILobby.SettingsButtonClicked.Call),
        ("Garage", Events.UILobby.GarageButtonClicked.Call),
    ];

    public static readonly Benchmark Definition = new(
        "lobby",
        $"slowest frame of each page and window, and memory over ten visits; option: {Career} for a player who owns a lot, visits, or both",
        static game => Run(game, "")
    )
    {
        TakesWindow = true,
        RunOn = Run,
    };

    /// <param name="how"><see cref="Career"/>, a number of visits, or both, separated by a comma.</param>
    static JsonObject Run(Game game, string how)
    {
        var words = how.Split(',');
        var visits = int.TryParse(words[^1], CultureInfo.InvariantCulture, out var count) ? count : UsualVisits;
        game.Scenes.Load(SignInScene.Name);
        var window = game.Window;
        game.Window = null; // Don't draw yet.
        game.PlayUntil("garageReady");
        if (words[0] == Career)
            GiveCareer(game);
        game.Play(2f);
        game.Window = window;

        // The first visit also compiles code, and renders letters for the first time.
        var (first, later) = (new Dictionary<string, double>(), new Dictionary<string, double>());
        using var work = new FrameWork();
        var (memory, objects) = (new JsonArray(), new JsonArray());
        for (var visit = 0; visit < visits; visit++)
        {
            var slowest = visit == 0 ? first : later;
            foreach (var (name, open) in Pages)
            {
                slowest[name] = Math.Max(slowest.GetValueOrDefault(name), SlowestFrame(game, work, open));
                UIView.HideAll();
            }
            memory.Add(Math.Round(GC.GetTotalMemory(forceFullCollection: true) / Megabyte, 1));
            objects.Add(SceneObject.FindAll<Transform>(includeInactive: true).Length);
        }
        game.Scenes.Load(GaragePanel.ShowRoomScene);
        game.Play(0.5f); // A cover hides the scene while it loads.
        first["Showroom"] = SlowestFrame(game, work, static () => { });
        var figures = new JsonObject { ["managedMegabytes"] = memory, ["objects"] = objects };
        foreach (var (name, milliseconds) in later)
            figures[$"slowest{name}Ms"] = Math.Round(milliseconds, 1);
        foreach (var (name, milliseconds) in first)
            figures[$"first{name}Ms"] = Math.Round(milliseconds, 1);
        return figures;
    }

    /// <summary>
    /// Opens a page and scrolls it from top to bottom. Returns the time of the slowest frame, in milliseconds. Time during which other
    /// programs used the core doesn't count.
    /// </summary>
    static double SlowestFrame(Game game, FrameWork work, Action open)
    {
        var slowest = 0.0;
        work.Update();
        var begun = Stopwatch.GetTimestamp();
        open();
        for (var frame = 0; frame < FramesOnPage; frame++)
        {
            foreach (var view in SceneObject.FindAll<ScrollView>())
                if (view.Vertical)
                    view.NormalizedPosition = new(0f, 1f - (float)frame / FramesOnPage);
            game.FrameAndPicture(ScriptPlayer.FrameSeconds);
            work.Update();
            slowest = Math.Max(slowest, Stopwatch.GetElapsedTime(begun).TotalMilliseconds - work.WaitedMs);
            begun = Stopwatch.GetTimestamp();
        }
        return slowest;
    }

    static void OpenSeason() =>
        UIView.ShowWindow(NimboScriptable.Get<BattlePassPrefabs>().BattlePassWindow).GetComponent<BattlePassWindow>()!.Load("season");

    /// <summary>Gives the player all cars, and enough parts to fill every list.</summary>
    static void GiveCareer(Game game)
    {
        var items = NimboModule.Get<NimboItemsModule>().AllItems;
        game.Give([
            .. items
                .Where(static item => item.Category is "cars" or "rims" or "decal" or "hood" or "rr_wn" or "bd_clr")
                .OrderByDescending(static item => item.Category == "cars")
                .Select(static item => item.ItemID)
                .Take(CareerItems),
        ]);
    }
}
