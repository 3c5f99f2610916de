using Rigwork;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>What races and parking need around them: managers, a camera behind the car.</summary>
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
            (g.vehicleCamera, g.characterCamera, g.minimapCamera) = (view, view, minimap);
            g.gameModeEnum = mode;
            (g.skyDome, g.minimapArrow) = (new SceneObject("Sky dome").Transform, new SceneObject("Arrow").Transform);
        });
    }

    /// <summary>The cameras follow this car; whoever drives it keeps its wheel.</summary>
    public static void Look(Component? car)
    {
        if (car.Alive()?.GetComponent<Vehicle>() is { } vehicle && VehicleManager.Instance is { } manager) manager.PlayerVehicle = vehicle;
    }
}
