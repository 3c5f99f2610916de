using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// One car by itself, as the player sees it. N shows the next car, and 1 to 4 change the time of day. V switches between the views: front,
/// side, rear, chase camera, and the distance at which the next level of detail begins.
/// </summary>
static class PortraitsScene
{
    public static readonly SceneDefinition Definition = new("portraits", Build);

    /// <summary>Camera positions relative to the car, in meters, with their fields of view in degrees.</summary>
    static readonly (Vector3 Eye, float FieldOfView)[] views =
    [
        (new(-3.4f, 1.15f, 5.4f), 36f),
        (new(-6.8f, 1f, 0.3f), 36f),
        (new(-3.2f, 1.35f, -5.6f), 36f),
        (new(0f, 2.1f, -6.4f), 40f),
        (new(-6.2f, 2.4f, -11.4f), 60f),
    ];

    static void Build()
    {
        var sun = new SceneObject("Sun").AddComponent<Light>();
        TimeOfDay.Noon.Apply(sun);
        sun.SceneObject.AddComponent<HourKeys>(h => h.Sun = sun);
        new SceneObject("Ground").AddComponent<MeshRenderer>(r =>
            (r.Mesh, r.SharedMaterial, r.CastsShadow) = (
                new Solids().Floor(default, 400f, 400f).Build(),
                new Material("Ground") { Color = new(0.30f, 0.31f, 0.32f) },
                false
            )
        );
        new SceneObject("Camera") { Tag = "MainCamera" }
            .AddComponent<Camera>()
            .SceneObject.AddComponent<Round>();
    }

    sealed class Round : Component
    {
        int view;
        int shown;
        SceneObject? car;

        protected override void OnStart()
        {
            Show();
            Look();
        }

        protected override void OnFrame()
        {
            if (Game.Current.Input[Key.N].WentDown)
            {
                shown = (shown + 1) % CarModels.OwnedIds.Count;
                Show();
            }
            if (!Game.Current.Input[Key.V].WentDown)
                return;
            view = (view + 1) % views.Length;
            Look();
        }

        void Show()
        {
            if (car is not null)
                Destroy(car);
            car = CarModels.Build(CarModels.OwnedIds[shown]);
        }

        void Look()
        {
            Transform.Position = views[view].Eye;
            Transform.LookAt(new(0f, 0.62f, 0f));
            GetComponent<Camera>()!.FieldOfView = views[view].FieldOfView;
        }
    }
}
