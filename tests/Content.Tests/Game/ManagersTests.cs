using ZarnContent;
using ZarnEngine;
using ZarnServices;
using ZarnStudios;

namespace ContentTests.Managers;

public sealed class ManagersTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("zarn").FullName;
    readonly List<string> errors = [];
    Game game = null!;

    public ManagersTests() => Log.Written += Listen;

    public void Dispose()
    {
        game.Dispose();
        Log.Written -= Listen;
        Directory.Delete(folder, recursive: true);
        Assert.Empty(errors);
    }

    void Listen(LogEntry entry)
    {
        if (entry.Level == LogLevel.Error) errors.Add(entry.Text);
    }

    void Start(string language = "en")
    {
        game = new Game(new GameOptions { DataFolder = folder, IsStepped = true, SystemLanguage = language });
        game.Drawing.Height = 1080;
        LocalOutside.Provide(game);
        AllAssets.Register(game);
        game.Scenes.Register(new("Start", () =>
        {
            GameManagers.Place();
            new SceneObject("Camera").AddComponent<Camera>().SceneObject.AddComponent<AudioListener>();
        }));
        game.Scenes.Register(new("World", () => new SceneObject("Panels").AddComponent<GamePlayUIManager>()));
        game.Scenes.Load("Start");
        Run(0.1f);
    }

    void Run(float seconds)
    {
        for (var t = 0f; t < seconds; t += 1f / 60f) game.Frame(1f / 60f);
    }

    [Fact]
    public void The_first_start_chooses_and_later_ones_keep_what_the_player_chose()
    {
        Start("tr");
        Assert.Equal(2, PrefManager._Instance!.GetQuality());
        QualityManager.Instance!.CheckLang();
        Assert.Equal("Ayarlar", Localization.Text("settings"));

        PrefManager._Instance.SetQuality(0);
        PrefManager._Instance.SetLang(0);
        PrefManager._Instance.SetTutorialLevel(8);
        game.Dispose();
        Start("tr");
        QualityManager.Instance!.CheckLang();
        Assert.Equal("Settings", Localization.Text("settings"));
        Assert.Equal(8, PrefManager._Instance!.GetTutorialLevel());

        QualityManager.Instance.CheckQuality();
        Assert.Equal((30, 0.85f), (Screen.FrameLimit, Screen.RenderScale));
        new SceneObject("Panels").AddComponent<GamePlayUIManager>().gameStarted = true;
        QualityManager.Instance.CheckQuality();
        Assert.Equal((30, 0.5f), (Screen.FrameLimit, Screen.RenderScale));
    }

    [Fact]
    public void Ten_hard_resets_leave_one_of_each_manager_and_no_more_memory()
    {
        Start();
        var first = 0L;
        for (var i = 0; i < 10; i++)
        {
            game.Scenes.Load("World");
            ResetManager.Instance!.Reset();
            ResetManager.Instance.Reset();
            Run(2f);
            Assert.Equal("Start", game.Scenes.Active.Name);
            var memory = GC.GetTotalMemory(forceFullCollection: true);
            if (i == 0) first = memory;
            else Assert.InRange(memory, 0, first * 1.1);
        }
        foreach (var type in (Type[])[typeof(PrefManager), typeof(ResetManager), typeof(ADSManager), typeof(AnalyticsManager), typeof(ConnectionChecker), typeof(TutorialManager)])
            Assert.Single(SceneObject.FindAll<Component>(includeInactive: true), c => c.GetType() == type);
    }

    [Fact]
    public void An_advert_pays_once_at_its_end_even_when_the_game_is_reset_meanwhile()
    {
        Start();
        var paid = new List<ADSManager.ADType>();
        Action<ADSManager.ADType> pay = paid.Add;
        Events.ADS.WatchedAd += pay;
        try
        {
            Events.ADS.ShowAds.Call(ADSManager.ADType.rifle);
            ResetManager.Instance!.Reset();
            Run(4f);
            Assert.Empty(paid);
            Run(2f);
            Assert.Equal([ADSManager.ADType.rifle], paid);
            Assert.True(ResetManager.Instance.resetStory);

            ((LocalAdverts)game.Outside.Adverts).Outcome = AdvertOutcome.ClosedEarly;
            Events.ADS.ShowAds.Call(ADSManager.ADType.race2x);
            Run(6f);
            Assert.Single(paid);
        }
        finally { Events.ADS.WatchedAd -= pay; }
    }

    [Fact]
    public void A_win_is_noted_and_counts_for_both_race_tasks()
    {
        Start();
        var tasks = new List<TaskManager.Tasks>();
        Action<TaskManager.Tasks, int> count = (task, amount) => tasks.Add(task);
        Events.Task.TaskCompleted += count;
        try
        {
            Events.Analytics.RaceFinished.Call(3, "1.");
            Events.Analytics.RaceFinished.Call(3, "1");
            Assert.Equal([TaskManager.Tasks.win2race, TaskManager.Tasks.win15race], tasks);
            Assert.Contains("RaceFinishedIndex  :3 Place  :1.", ((LocalAnalytics)game.Outside.Analytics).DesignEvents);
        }
        finally { Events.Task.TaskCompleted -= count; }
    }
}
