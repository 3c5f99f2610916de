using Nimbo;
using Nimbo.UI;
using ZarnEngine;

namespace ZarnContent;

/// <summary>The garage and lobby. So far: who is signed in, their money, and the way out.</summary>
static class GarageScene
{
    public static readonly SceneDefinition Definition = new("Garage", Build);

    static void Build()
    {
        GameManagers.Place();
        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(c => (c.Background, c.BackgroundColor) = (CameraBackground.Color, Palette.BackLow));
        camera.AddComponent<AudioListener>();
        var canvas = Kit.Canvas("Interface");
        canvas.SceneObject.AddComponent<CanvasRoot>();
        GameWorld.Place(canvas);
        Kit.Button(canvas, "Log out", ButtonStyle.Quiet, Icons.Back).At(0f, 0f, Sizes.Edge, Sizes.Edge).Calls(static () => NimboModule.Get<NimboAuthModule>().Logout(null));
        new SceneObject("Lobby").AddComponent<LobbyContext>(l => l.LoginScene = SignInScene.Name);
    }
}
