using System.Numerics;

namespace ZarnTrials;

/// <summary>Cars with open front doors, seen from behind. V shows the next group.</summary>
static class DoorsScene
{
    const int PerView = 4;
    const float ColumnSpacing = 3.9f;
    const float OpenAngle = 60f;

    public static readonly SceneDefinition Definition = new("doors", Build);

    static void Build()
    {
        TimeOfDay.Morning.Apply(new SceneObject("Sun").AddComponent<Light>());
        new SceneObject("Ground").AddComponent<MeshRenderer>(r =>
            (r.Mesh, r.SharedMaterial) = (
                new Solids().Floor(default, 240f, 240f).Build(),
                new Material("Ground") { Color = Color.Parse("#8E959C") }
            )
        );
        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(static c => c.FieldOfView = 30f);
        camera.Transform.Position = new(-3f, 2.6f, -14f);
        camera.Transform.LookAt(new(-0.4f, 0.5f, 0f));
        camera.AddComponent<Showcase>();
    }

    sealed class Showcase : Component
    {
        int view;
        readonly List<SceneObject> cars = [];

        protected override void OnStart() => Show();

        protected override void OnFrame()
        {
            if (!Game.Current.Input[Key.V].WentDown)
                return;
            view++;
            Show();
        }

        void Show()
        {
            foreach (var car in cars)
                Destroy(car);
            cars.Clear();
            foreach (var id in CarModels.Ids.Skip(view * PerView % CarModels.Ids.Count).Take(PerView))
            {
                var car = CarModels.Build(id);
                car.Transform.Position = new((cars.Count - (PerView - 1) / 2f) * ColumnSpacing, 0f, 0f);
                var model = car.GetComponent<CarModel>()!;
                Turn(model.DriverDoor, OpenAngle);
                Turn(model.PassengerDoor, -OpenAngle);
                cars.Add(car);
            }
        }

        static void Turn(Transform? door, float degrees)
        {
            if (door.Alive() is { } hinge)
                hinge.LocalEulerAngles = new(0f, degrees, 0f);
        }
    }
}
