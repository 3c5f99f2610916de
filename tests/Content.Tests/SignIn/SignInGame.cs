using Nimbo;
using ZarnServices;

namespace ContentTests;

/// <summary>The game from its first scene on.</summary>
sealed class SignInGame : TestGame
{
    readonly LocalBackend service;

    public SignInGame(string folder, Action<Preferences>? prepare = null, string? serviceFolder = null)
        : base(folder)
    {
        // What the first scene begins goes on in the game's frames: on another thread it would make templates while the game does.
        TakeCalls();
        AllAssets.Register(Game);
        AllScenes.Register(Game);
        service = new LocalBackend(serviceFolder ?? folder, ServiceContent.Make(), Game.Clock, new Random(1));
        PlayFabSettings.Transport = service;
        // Neither the choice of a driver nor the tutorial, unless a test is about them.
        if (!Game.Preferences.HasKey("tutorial_level"))
            Game.Preferences.SetInt("tutorial_level", 13);
        prepare?.Invoke(Game.Preferences);
        Game.Scenes.Load(Game.Scenes.Definitions[0].Name);
    }

    /// <summary>The device has seen a player who came so far in the tutorial.</summary>
    public static Action<Preferences> LoggedOutAt(int tutorialLevel) =>
        preferences =>
        {
            preferences.SetInt("tutorial_level", tutorialLevel);
            preferences.SetInt("LoginFirsted", 1);
        };

    /// <summary>Where a new player comes to a device that knows others already.</summary>
    public void ChooseDriver(string driver = "Man")
    {
        Assert.True(Until(() => CanClick(driver), 5f), "Nobody asks for the driver.");
        Click(driver);
        Click("NEXT");
    }

    public bool IsInGarage => Game.Scenes.Active.Index == 1;
    public bool IsGarageReady => Game.Figures.TryRead("garageReady", out var ready) && ready == 1.0;
    public static NimboProfileModule Profile => NimboModule.Get<NimboProfileModule>();

    public bool CanClick(string widget) => Game.Interface.FindClickPoint(widget, out _) is not null;

    public static void Type(string field, string text) => SceneObject.FindAll<InputField>().Single(one => one.Name == field).Text = text;

    public override void Dispose()
    {
        using (service)
            base.Dispose();
    }
}
