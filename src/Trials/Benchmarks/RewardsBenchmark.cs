/*
 * Run enters the garage, fills the player's inventory, and then goes through the table of windows
 * twice. The first pass draws each window and times its opening and scrolling. The second opens
 * and hides all of them a hundred times without drawing, and counts the scene's objects near the
 * start and at the end. Both passes use Open, so they show a window in the same way.
 */
using System.Diagnostics;
using System.Text.Json.Nodes;
using Nimbo;
using Nimbo.UI;

namespace ZarnTrials;

/// <summary>
/// Measures the windows that open from the rewards page, late in a career: how long each takes to open and fill, its slowest frame while
/// scrolling, and whether a hundred visits leak objects.
/// </summary>
static class RewardsBenchmark
{
    const int Visits = 100;
    const int FramesOfVisit = 6;
    const int FramesOfScrolling = 40;
    const int AtOnce = 100;
    const float MaxFillSeconds = 5f;

    public static readonly Benchmark Definition = new(
        "rewards",
        "how fast the reward windows open and scroll with 24 cars and 600 items, and memory after 100 visits",
        Run
    )
    {
        TakesWindow = true,
    };

    /// <summary>
    /// Functions instead of objects, so each prefab is fetched when its window opens and not when
    /// this class is initialized.
    /// </summary>
    static readonly (string Name, Func<SceneObject> Template)[] Windows =
    [
        ("things", static () => NimboScriptable.Get<InventoryPrefabs>().Inventory),
        ("workshop", static () => NimboScriptable.Get<CraftPrefabs>().CraftWindow),
        ("achievements", static () => NimboScriptable.Get<AchievementsPrefabs>().AchievementsWindow),
        ("events", static () => NimboScriptable.Get<EventsPrefabs>().EventWindow),
        ("wheel", static () => NimboScriptable.Get<RoulettePrefabs>().RouletteWindow),
        ("boxes", static () => NimboScriptable.Get<LootboxPrefabs>().LootBoxes),
        ("season", static () => NimboScriptable.Get<BattlePassPrefabs>().BattlePassWindow),
    ];

    static JsonObject Run(Game game)
    {
        game.Scenes.Load(SignInScene.Name);
        Frames(5);
        game.PlayUntil("garageReady");
        GiveCareer();
        RewardsPanel.PrepareEvents(); // In the game, the rewards page does this before the player can open a window.
        Frames(60);

        var (opening, scrolling) = (new JsonObject(), new JsonObject());
        foreach (var (name, template) in Windows)
        {
            // The opening time covers fetching the template, showing the window and the two frames
            // after it.
            var begun = Stopwatch.GetTimestamp();
            var window = Open(template());
            game.FrameAndPicture(ScriptPlayer.FrameSeconds);
            game.FrameAndPicture(ScriptPlayer.FrameSeconds);
            opening[name + "Ms"] = Math.Round(Stopwatch.GetElapsedTime(begun).TotalMilliseconds, 1);
            Frames(30);
            var slowest = 0.0;
            for (var frame = 0; frame < FramesOfScrolling; frame++)
            {
                // The position goes from 1 in the first frame to 0.025 in the last, in steps of
                // 1/40. The views are looked up again for each frame, which also catches those
                // created while the window fills.
                foreach (var view in window.GetComponentsInChildren<ScrollView>())
                    if (view.Vertical)
                        view.NormalizedPosition = new(0f, 1f - (float)frame / FramesOfScrolling);
                // The clock starts after the views are found and moved, so only the frame that
                // reacts to the new position is timed.
                var frameBegun = Stopwatch.GetTimestamp();
                game.FrameAndPicture(ScriptPlayer.FrameSeconds);
                slowest = Math.Max(slowest, Stopwatch.GetElapsedTime(frameBegun).TotalMilliseconds);
            }
            scrolling[name + "Ms"] = Math.Round(slowest, 1);
            // Searching for the slots would distort the times, so it waits until both are taken.
            if (name == "things")
                opening["slots"] = window.GetComponentsInChildren<InventorySlot>(includeInactive: true).Length;
            // The window is only hidden here, not destroyed, so anything that piles up from one
            // opening to the next appears in the object counts below.
            window.SetActive(false);
        }

        var objects = new JsonArray();
        for (var visit = 1; visit <= Visits; visit++)
        {
            foreach (var (_, template) in Windows)
            {
                var window = Open(template());
                for (var i = 0; i < FramesOfVisit; i++)
                    game.Frame(ScriptPlayer.FrameSeconds);
                window.SetActive(false);
            }
            // The first count is taken after visit 2, so objects that are created once and then
            // kept do not look like a leak. Growth between the two counts comes from the 98 visits
            // in between.
            if (visit is 2 or Visits)
                objects.Add(SceneObject.FindAll<Transform>(includeInactive: true).Count());
        }
        return new()
        {
            ["opening"] = opening,
            ["slowestFrameScrolling"] = scrolling,
            ["objectsAfterVisit2AndLast"] = objects,
        };

        void GiveCareer()
        {
            // All cars are given, and other items fill up the total to 600: with 24 cars, up to
            // 576 of them. Take accepts a negative count and then returns nothing.
            var items = NimboModule.Get<NimboItemsModule>();
            var cars = items.AllItems.Where(static item => item.Category == "cars").Select(static item => item.ItemID).ToList();
            var things = items
                .AllItems.Where(static item => item.Category is "rims" or "decal" or "hood" or "rr_wn" or "bd_clr")
                .Select(static item => item.ItemID)
                .Take(600 - cars.Count);
            foreach (var some in cars.Concat(things).Chunk(AtOnce))
            {
                // Each batch waits for its callback before the next is sent. The frames played
                // here give the module time to answer; after MaxFillSeconds of game time, the next
                // batch follows in any case.
                var isGiven = false;
                items.GrantItems(some, _ => isGiven = true);
                for (var waited = 0f; !isGiven && waited < MaxFillSeconds; waited += ScriptPlayer.FrameSeconds)
                    game.Frame(ScriptPlayer.FrameSeconds);
            }
        }

        void Frames(int count)
        {
            for (var i = 0; i < count; i++)
                game.FrameAndPicture(ScriptPlayer.FrameSeconds);
        }
    }

    static SceneObject Open(SceneObject template)
    {
        var window = UIView.ShowWindow(template);
        // Only the season window has this component and needs to be told what to load; for the
        // others the call is skipped.
        window.GetComponent<BattlePassWindow>()?.Load("season");
        return window;
    }
}
