using Rigwork;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>Provides what races and parking need: managers, and a camera behind the car.</summary>
static class ModeScene
{
    public static void Place(GamePlayManager.GameModeEnum mode = default)
    {
        GameManagers.PlaceSettings();
        new SceneObject(nameof(PlaceKeeper)).AddComponent<PlaceKeeper>();
        var view = VehicleCameras.PlaceRig();
        var minimap = new SceneObject("Minimap").AddComponent<Camera>(c => c.Target = new RenderTexture(64, 64));
        minimap.Enabled = false;
        new SceneObject(nameof(GamePlayManager)).AddComponent<GamePlayManager>(g =>
        {
            g.vehicleCamera = view;
            g.characterCamera = view;
            g.minimapCamera = minimap;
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
