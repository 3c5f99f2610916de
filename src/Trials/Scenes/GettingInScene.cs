using System.Numerics;

namespace ZarnTrials;

/// <summary>A row of cars that people get into and out of, each a moment after the previous one, like a film strip.</summary>
static class GettingInScene
{
    const int Cars = 4;
    const float CarSpacing = 4.9f;
    const float StartDelay = 0.24f;

    public static readonly SceneDefinition Definition = new("getting-in", Build);

    static void Build()
    {
        TimeOfDay.Morning.Apply(new SceneObject("Sun").AddComponent<Light>());
        var ground = new MeshBuilder("Ground");
        ground.Box(new(0f, -0.05f, 0f), new(60f, 0.1f, 60f));
        new SceneObject("Ground").AddComponent<MeshRenderer>(r =>
            (r.Mesh, r.SharedMaterial) = (ground.Build("Ground").Mesh, new Material("Ground") { Color = Color.Parse("#8E959C") })
        );
        for (var i = 0; i < Cars; i++)
        {
            var car = CarModels.Build("car16").GetComponent<CarModel>()!;
            car.Transform.Position = new(0f, 0f, (i - (Cars - 1) / 2f) * CarSpacing);
            var (walker, driver) = (MakeFigure(i % 2 == 1), MakeFigure(i % 2 == 1));
            walker.ApplyRootMotion = true;
            AtTheWheel.Seat(driver, car);
            car.SceneObject.AddComponent<Driver>(d =>
            {
                d.Walker = walker;
                d.AtWheel = driver.SceneObject;
                d.Wait = 1f + i * StartDelay;
            });
        }
        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(c => (c.FieldOfView, c.Near) = (15f, 0.05f));
        camera.Transform.Position = new(-22f, 3.2f, 0f);
        camera.Transform.LookAt(new(0f, 0.7f, 0f));
    }

    static Animator MakeFigure(bool isWoman)
    {
        var letter = isWoman ? "f" : "m";
        string[] clothes = [$"hair_1_{letter}", $"dress_1_{letter}", $"pant_0_{letter}", $"shoe_0_{letter}"];
        return PeopleScene.Place(isWoman, default, 0f, clothes).GetComponent<Animator>()!;
    }

    /// <summary>Gets in, stays at the wheel for a moment and gets out, over and over. As in the game, another figure drives.</summary>
    sealed class Driver : Component
    {
        [Authored]
        public Animator Walker = null!;

        [Authored]
        public SceneObject AtWheel = null!;

        public float Wait;

        protected override void OnStart() => StartRoutine(Live());

        System.Collections.IEnumerator Live()
        {
            var car = GetComponent<CarModel>()!;
            var path = SeatPath.Of(car, side: -1f, ground: 0f)!.Value;
            AtWheel.SetActive(false);
            Walker.Transform.SetPositionAndRotation(path.Door, Rotations.FromEuler(0f, path.EnterHeading, 0f));
            yield return ZarnEngine.Wait.Seconds(Wait);
            while (true)
            {
                TurnDoor(car, 60f);
                path.GetIn(Walker);
                yield return ZarnEngine.Wait.Seconds(SeatPath.Seconds);
                TurnDoor(car, 0f);
                Swap(isDriving: true);
                yield return ZarnEngine.Wait.Seconds(1.5f);
                TurnDoor(car, 60f);
                Swap(isDriving: false);
                Walker.Transform.SetPositionAndRotation(path.Seat, car.Transform.Rotation);
                path.GetOut(Walker);
                yield return ZarnEngine.Wait.Seconds(SeatPath.Seconds);
                TurnDoor(car, 0f);
                yield return ZarnEngine.Wait.Seconds(1f);
            }
        }

        void Swap(bool isDriving)
        {
            Walker.SceneObject.SetActive(!isDriving);
            AtWheel.SetActive(isDriving);
        }

        static void TurnDoor(CarModel car, float degrees)
        {
            if (car.DriverDoor.Alive() is { } hinge)
                hinge.LocalEulerAngles = new(0f, degrees, 0f);
        }
    }
}
