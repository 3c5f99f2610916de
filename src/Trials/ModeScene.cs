using Rigwork;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>Provides what races and parking need: managers, and a camera behind the car.</summary>
static class ModeScene
{
    const int MinimapPixels = 256;

    public static void Place(GamePlayManager.GameModeEnum mode = default)
    {
        GameManagers.PlaceSettings();
        new SceneObject(nameof(PlaceKeeper)).AddComponent<PlaceKeeper>();
        var view = VehicleCameras.PlaceRig();
        var minimap = new SceneObject("Minimap").AddComponent<Camera>(static c =>
        {
            c.Target = new RenderTexture(MinimapPixels, MinimapPixels);
            c.OrthographicSize = 130f;
            c.LayerMask = 1 << Layers.Map;
            c.Background = CameraBackground.Color;
            c.BackgroundColor = Palette.Back;
        });
        minimap.Enabled = false;
        new SceneObject(nameof(GamePlayManager)).AddComponent<GamePlayManager>(g =>
        {
            g.vehicleCamera = view;
            g.characterCamera = view;
            g.minimapCamera = minimap;
            g.minimapPositionOffset = new(0f, 120f, 0f);
            g.minimapRotationOffset = new(90f, 0f, 0f);
            g.gameModeEnum = mode;
            (g.skyDome, g.minimapArrow) = (new SceneObject("Sky dome").Transform, new SceneObject("Arrow").Transform);
        });
    }

    /// <summary>Sets up what is needed to start a career drive in this car, as from the lobby.</summary>
    public static void PlaceMatch(string car = "")
    {
        var holder = new SceneObject("Network");
        var matches = holder.AddComponent<OnlineGameSpawner>();
        holder.AddComponent<MatchNetworkManager>(m => m.onlineGameSpawner = matches);
        new SceneObject(nameof(CarManager)).AddComponent<CarManager>(c => c.currentCarProperties = PropertiesOf(car));
    }

    /// <summary>Sets the car of the next drive.</summary>
    public static void Choose(string car) => CarManager.Instance!.currentCarProperties = PropertiesOf(car);

    static CarProperties PropertiesOf(string car) =>
        new SceneObject("Chosen car").AddComponent<CarProperties>(p => p._carData.itemID = car);

    /// <summary>Makes the cameras follow this car, without changing who drives it.</summary>
    public static void FollowWithCameras(Component? car)
    {
        if (car.Alive()?.GetComponent<Vehicle>() is { } vehicle && VehicleManager.Instance is { } manager)
            manager.PlayerVehicle = vehicle;
    }
}
