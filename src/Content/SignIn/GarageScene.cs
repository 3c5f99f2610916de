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
        new SceneObject("Camera") { Tag = "MainCamera" }.AddComponent<Camera>(c => (c.Background, c.BackgroundColor) = (CameraBackground.Color, Palette.BackLow));
        var canvas = Kit.Canvas("Interface");
        canvas.SceneObject.AddComponent<CanvasRoot>();
        Kit.Button(canvas, "Log out", ButtonStyle.Quiet, Icons.Back).At(0f, 0f, Sizes.Edge, Sizes.Edge).Calls(static () => NimboModule.Get<NimboAuthModule>().Logout(null));
        new SceneObject("Lobby").AddComponent<LobbyContext>(l => l.LoginScene = SignInScene.Name);
    }
}
