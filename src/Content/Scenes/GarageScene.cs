using System.Numerics;
using Nimbo;
using Nimbo.UI;

namespace ZarnContent;

/// <summary>The garage and lobby. So far: the player's cars, his money, a drive on the proving ground, and the way out.</summary>
public static class GarageScene
{
    public static readonly SceneDefinition Definition = new("Garage", Build);

    static void Build()
    {
        GameManagers.Place();
        var hall = GarageHall.Build();
        TimeOfDay.Indoors.Apply(new SceneObject("Lamp").AddComponent<Light>());
        var cars = new SceneObject("Owned cars").AddComponent<OwnedCars>(o => o.Hall = hall);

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
        Shade(canvas);
        GameWorld.Place(canvas);
        Kit.Button(canvas, "Log out", ButtonStyle.Quiet, Icons.Back).At(0f, 0f, Sizes.Edge, Sizes.Edge)
            .Calls(static () => NimboModule.Get<NimboAuthModule>().Logout(null));
        Kit.Button(canvas, "DRIVE", ButtonStyle.Accent, Icons.Flag).Sized(400f, 100f).At(1f, 0f, -Sizes.Edge, Sizes.Edge)
            .Calls(() => TrackScene.Enter(cars.Driven));
        PrepareDrive(canvas);
        new SceneObject("Lobby").AddComponent<LobbyContext>(l => l.LoginScene = SignInScene.Name);
    }

    /// <summary>While the player looks round, so that the track opens in half the time.</summary>
    static async void PrepareDrive(Component garage)
    {
        await Delay.Milliseconds(500, garage); // The garage's own first pictures need all cores.
        await ProvingGround.Prepare();
    }

    /// <summary>Name and money stay readable over the hall's lamps.</summary>
    static void Shade(Canvas canvas)
    {
        var shade = Kit.Fill(canvas, "Shade", Palette.BackLow with { A = 0.85f });
        (shade.LowerColor, shade.CatchesPointer) = (Palette.BackLow with { A = 0f }, false);
        var rect = shade.RectOf();
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0f, 1f), Vector2.One, new(0.5f, 1f));
        (rect.AnchoredPosition, rect.SizeDelta) = (Vector2.Zero, new(0f, 220f));
    }
}
