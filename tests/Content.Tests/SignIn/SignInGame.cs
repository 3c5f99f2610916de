using Nimbo;
using ZarnServices;

namespace ContentTests;

/// <summary>The game from its first scene on.</summary>
sealed class SignInGame : TestGame
{
    readonly LocalBackend service;

    public SignInGame(string folder, Action<Preferences>? prepare = null, string? serviceFolder = null) : base(folder)
    {
        AllAssets.Register(Game);
        AllScenes.Register(Game);
        service = new LocalBackend(serviceFolder ?? folder, ServiceContent.Make(), Game.Clock, new Random(1));
        PlayFabSettings.Transport = service;
        prepare?.Invoke(Game.Preferences);
        Game.Scenes.Load(Game.Scenes.Definitions[0].Name);
    }

    public bool IsInGarage => Game.Scenes.Active.Index == 1;
    public bool IsGarageReady => Game.Figures.TryRead("garageReady", out var ready) && ready == 1.0;
    public static NimboProfileModule Profile => NimboModule.Get<NimboProfileModule>();

    public bool CanClick(string widget) => Game.Interface.FindClickPoint(widget, out _) is not null;

    public static void Type(string field, string text) =>
        SceneObject.FindAll<InputField>().Single(one => one.Name == field).Text = text;

    public override void Dispose()
    {
        using (service) base.Dispose();
    }
}
