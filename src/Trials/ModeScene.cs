using Rigwork.Core;

namespace ZarnTrials;

/// <summary>What races and parking need around them: managers, a camera behind the car.</summary>
static class ModeScene
{
    public static ChaseCamera Place()
    {
        GameManagers.PlaceSettings();
        new SceneObject(nameof(PlaceKeeper)).AddComponent<PlaceKeeper>();
        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        var view = camera.AddComponent<Camera>(c => (c.FieldOfView, c.Far, c.Depth) = (60f, 2500f, 1f));
        camera.AddComponent<AudioListener>();
        var minimap = new SceneObject("Minimap").AddComponent<Camera>(c => c.Target = new RenderTexture(64, 64));
        minimap.Enabled = false;
        new SceneObject(nameof(GamePlayManager)).AddComponent<GamePlayManager>(g =>
        {
            (g.vehicleCamera, g.characterCamera, g.minimapCamera) = (view, view, minimap);
            (g.skyDome, g.minimapArrow) = (new SceneObject("Sky dome").Transform, new SceneObject("Arrow").Transform);
        });
        VehicleFollower.GetOrCreateInstance();
        return camera.AddComponent<ChaseCamera>();
    }
}
