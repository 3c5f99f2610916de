using System.Diagnostics;
using System.Text.Json.Nodes;
using PanelEnum = ZarnStudios.GamePlayUIManager.PanelEnum;

namespace ZarnTrials;

/// <summary>Measures how smoothly the lobby's pages open, and whether they leak memory.</summary>
static class LobbyBenchmark
{
    const int Rounds = 10;
    const int FramesOnPage = 12;
    const double Megabyte = 1 << 20;

    static readonly (PanelEnum Page, Event Open)[] Pages =
    [
        (PanelEnum.Upgrade, Events.UILobby.UpgradeButtonClicked),
        (PanelEnum.Customize, Events.UILobby.CustomizeButtonClicked),
        (PanelEnum.Inventory, Events.UILobby.InventoryButtonClicked),
        (PanelEnum.SelectMode, Events.UILobby.SelectMainModeButtonClicked),
        (PanelEnum.Goals, Events.UILobby.GoalsButtonClicked),
        (PanelEnum.Rewards, Events.UILobby.RewardsButtonClicked),
        (PanelEnum.Profile, Events.UILobby.ProfileButtonClicked),
        (PanelEnum.Store, Events.UILobby.StoreButtonClicked),
        (PanelEnum.Settings, Events.UILobby.SettingsButtonClicked),
        (PanelEnum.Garage, Events.UILobby.GarageButtonClicked),
    ];

    public static readonly Benchmark Definition = new("lobby", "slowest frame of each page, and memory over ten rounds", Run)
    {
        TakesWindow = true,
    };

    static JsonObject Run(Game game)
    {
        game.Scenes.Load(SignInScene.Name);
        var window = game.Window;
        game.Window = null; // Don't draw yet.
        game.PlayUntil("garageReady");
        for (var i = 0; i < 120; i++)
            game.FrameAndPicture(ScriptPlayer.FrameSeconds);
        game.Window = window;

        var slowest = Pages.ToDictionary(page => page.Page, _ => 0.0);
        var memory = new JsonArray();
        for (var round = 0; round < Rounds; round++)
        {
            foreach (var (page, open) in Pages)
            {
                open.Call();
                for (var frame = 0; frame < FramesOnPage; frame++)
                {
                    var begun = Stopwatch.GetTimestamp();
                    game.FrameAndPicture(ScriptPlayer.FrameSeconds);
                    // Skip the first round, which compiles code and renders letters for the first time.
                    if (round > 0)
                        slowest[page] = Math.Max(slowest[page], Stopwatch.GetElapsedTime(begun).TotalMilliseconds);
                }
            }
            memory.Add(Math.Round(GC.GetTotalMemory(forceFullCollection: true) / Megabyte, 1));
        }
        var answer = new JsonObject { ["managedMegabytes"] = memory };
        foreach (var (page, milliseconds) in slowest)
            answer[$"slowest{page}Ms"] = Math.Round(milliseconds, 1);
        return answer;
    }
}
