using Nimbo;
using Nimbo.UI;

namespace ZarnContent;

/// <summary>The garage: the hall with the player's cars, and the lobby before it.</summary>
public static class GarageScene
{
    public static readonly SceneDefinition Definition = new("Garage", Build);

    static void Build()
    {
        GameManagers.Place();
        var hall = GarageHall.Build();
        TimeOfDay.Indoors.Apply(new SceneObject("Lamp").AddComponent<Light>());
        new SceneObject("Owned cars").AddComponent<OwnedCars>(o => o.Hall = hall);

        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(c => (c.FieldOfView, c.MirrorFloor) = (46f, 0f));
        camera.AddComponent<AudioListener>();
        camera.AddComponent<WalkAround>(w =>
        {
            w.Centre = new(0f, 0.55f, 0f);
            w.Radii = new(5.5f, 7.4f);
            w.EyeHeight = 1.5f;
            w.Arc = 34f;
        });

        var canvas = Kit.Canvas("Interface");
        canvas.SceneObject.AddComponent<CanvasRoot>();
        GameWorld.Place(canvas);
        PrepareDrive(canvas);
        new SceneObject("Lobby").AddComponent<LobbyContext>(l => l.LoginScene = SignInScene.Name);
    }

    /// <summary>While the player looks round, so that the track opens in half the time.</summary>
    static async void PrepareDrive(Component garage)
    {
        await Delay.Milliseconds(500, garage); // The garage's own first pictures need all cores.
        await ProvingGround.Prepare();
    }
}
