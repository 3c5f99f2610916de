using Nimbo;
using Nimbo.UI;

namespace ZarnTrials;

/// <summary>
/// Scene that the GAME button of the demo lobby opens. It shows the backend layer's game window, which gives free experience.
/// </summary>
static class DemoGameScene
{
    public static readonly SceneDefinition Definition = new("demo-game", Build);

    static void Build()
    {
        GameManagers.PlaceSettings();
        new SceneObject("Camera") { Tag = "MainCamera" }.AddComponent<Camera>(c =>
            (c.Background, c.BackgroundColor) = (CameraBackground.Color, Palette.BackLow)
        );
        Kit.Canvas("Windows").SceneObject.AddComponent<CanvasRoot>();
        new SceneObject("Signing in").AddComponent<Entry>();
    }

    sealed class Entry : Component
    {
        protected override void OnStart()
        {
            NimboScriptable.Get<CommonPrefabs>().GameContext = Game.Current.Scenes.MakeWindowTemplate("Game", BuildWindow);
            NimboModule
                .Get<NimboAuthModule>()
                .LoginWithDevice(answer =>
                {
                    if (answer.IsSuccess)
                        SceneObject.AddComponent<GameContext>();
                });
        }
    }

    static void BuildWindow(RectTransform root)
    {
        var column = Kit.Column(root, "Experience", 14f).Sized(480f, 460f).At(0.5f, 0.5f);
        var (player, clan) = (Kit.Input(column, "Experience for the player"), Kit.Input(column, "Experience for the clan"));
        var executer = column.SceneObject.AddComponent<ExampleExecuter>(e =>
            (e.ExpInput, e.ClanExpInput, e.LobbyScene) = (player, clan, DemoLobbyScene.Name)
        );
        Kit.Button(column, "Add to the player").Calls(executer, nameof(ExampleExecuter.AddExpPoints));
        Kit.Button(column, "Add to the clan").Calls(executer, nameof(ExampleExecuter.AddClanExpPoints));
        Kit.Button(column, "Back", ButtonStyle.Quiet, Icons.Back).Calls(executer, nameof(ExampleExecuter.BackToLobby)).AsBack();
    }
}
