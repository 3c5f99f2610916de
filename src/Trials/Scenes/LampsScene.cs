using System.Numerics;
using Rigwork;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>
/// Cars at night, seen from behind. V shows them from the front, then goes on to the next group. One of the cars responds to the driving
/// keys; N chooses which.
/// </summary>
static class LampsScene
{
    const int PerView = 8;
    const float ColumnSpacing = 2.9f;

    public static readonly SceneDefinition Definition = new("lamps", Build);

    static void Build()
    {
        TimeOfDay.All[^1].Apply(new SceneObject("Moon").AddComponent<Light>());
        var ground = new SceneObject("Ground").AddComponent<MeshRenderer>(r =>
            (r.Mesh, r.SharedMaterial) = (
                new Solids().Floor(default, 240f, 240f).Build(),
                new Material("Ground") { Color = new(0.2f, 0.21f, 0.23f) }
            )
        );
        ground.SceneObject.AddComponent<BoxCollider>(c => (c.Center, c.Size) = (new(0f, -0.5f, 0f), new(240f, 1f, 240f)));
        ground.SceneObject.SetGround(Ground.Asphalt);
        new SceneObject("Camera") { Tag = "MainCamera" }
            .AddComponent<Camera>(c => (c.FieldOfView, c.Depth) = (36f, 5f))
            .SceneObject.AddComponent<LampsBench>();
    }

    sealed class LampsBench : Component
    {
        int view;
        int driven = PerView / 2;
        readonly List<Vehicle> cars = [];

        protected override void OnStart() => Show();

        protected override void OnFrame()
        {
            if (Game.Current.Input[Key.N].WentDown)
                Drive(++driven);
            if (!Game.Current.Input[Key.V].WentDown)
                return;
            view++;
            Show();
        }

        void Drive(int index)
        {
            if (VehicleManager.GetOrCreateInstance() is { } manager)
                manager.PlayerTarget = cars[index % cars.Count];
        }

        void Show()
        {
            var group = view / 2 * PerView % CarDesigns.All.Count;
            if (view % 2 == 0)
            {
                foreach (var car in cars)
                    Destroy(car.SceneObject);
                cars.Clear();
                foreach (var design in CarDesigns.All.Skip(group).Take(PerView))
                {
                    var car = CarFactory.Build(
                        design,
                        new((cars.Count - (PerView - 1) / 2f) * ColumnSpacing, 0.2f, 0f),
                        Quaternion.Identity
                    );
                    car.RunEngine();
                    cars.Add(car);
                }
                Drive(driven);
            }
            var side = view % 2 == 0 ? -1f : 1f;
            Transform.Position = new(0f, 2.4f, side * 12f);
            Transform.LookAt(new(0f, 0.6f, 0f));
        }
    }
}
