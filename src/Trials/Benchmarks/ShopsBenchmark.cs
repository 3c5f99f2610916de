using System.Diagnostics;
using System.Globalization;
using System.Text.Json.Nodes;

namespace ZarnTrials;

/// <summary>
/// Measures how smoothly the showroom, paint shop, upgrades, inventory and store open and scroll, and whether ten visits leak memory.
/// </summary>
static class ShopsBenchmark
{
    const int Rounds = 10;
    const int FramesOnPage = 30;
    const double Megabyte = 1 << 20;

    public static readonly Benchmark Definition = new(
        "shops",
        "slowest frame while each shop opens and scrolls, and memory over ten visits; option: visits",
        static game => Run(game, Rounds)
    )
    {
        TakesWindow = true,
        RunOn = static (game, rounds) => Run(game, int.Parse(rounds, CultureInfo.InvariantCulture)),
    };

    static JsonObject Run(Game game, int rounds)
    {
        game.Scenes.Load(SignInScene.Name);
        WaitForGarage();
        var (first, later, memory) = (new JsonObject(), new JsonObject(), new JsonArray());
        for (var round = 0; round < rounds; round++)
        {
            var slowest = round == 0 ? first : later;
            Events.UILobby.CustomizeButtonClicked.Call();
            Scroll("paintShop");
            foreach (var category in CarLook.All.Select(look => look.Category))
            {
                CustomizePanel.Instance!.Open(category);
                Scroll(category);
            }
            Events.UILobby.UpgradeButtonClicked.Call();
            Scroll("upgrades");
            Events.UILobby.InventoryButtonClicked.Call();
            Scroll("inventory");
            Events.UILobby.GarageButtonClicked.Call();
            Nimbo.UI.StoreWindow.Open();
            Scroll("store");
            Nimbo.UI.UIView.HideAll();
            game.Scenes.Load(GaragePanel.ShowRoomScene);
            Frames(30); // A cover hides the scene while it loads.
            Scroll("showroom");
            game.Scenes.Load(GarageScene.Definition.Name);
            WaitForGarage();
            memory.Add(Math.Round(GC.GetTotalMemory(forceFullCollection: true) / Megabyte, 1));

            void Scroll(string page)
            {
                var slowestFrame = 0.0;
                for (var frame = 0; frame < FramesOnPage; frame++)
                {
                    foreach (var view in SceneObject.FindAll<ScrollView>())
                        if (view.Vertical)
                            view.NormalizedPosition = new(0f, 1f - (float)frame / FramesOnPage);
                    var begun = Stopwatch.GetTimestamp();
                    game.FrameAndPicture(ScriptPlayer.FrameSeconds);
                    slowestFrame = Math.Max(slowestFrame, Stopwatch.GetElapsedTime(begun).TotalMilliseconds);
                }
                Log.Info($"Visit {round + 1}, {page}: {slowestFrame:0} ms");
                slowest[page] = Math.Max(Math.Round(slowestFrame, 1), (double?)slowest[page] ?? 0.0);
            }
        }
        return new()
        {
            ["slowestFirstMs"] = first,
            ["slowestLaterMs"] = later,
            ["managedMegabytes"] = memory,
        };

        void WaitForGarage()
        {
            Frames(5);
            game.PlayUntil("garageReady");
            Frames(60);
        }

        void Frames(int count)
        {
            for (var i = 0; i < count; i++)
                game.FrameAndPicture(ScriptPlayer.FrameSeconds);
        }
    }
}
