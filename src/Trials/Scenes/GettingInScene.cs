using System.Numerics;

namespace ZarnTrials;

/// <summary>A row of cars that people get into and out of, each a moment after the previous one, like a film strip.</summary>
static class GettingInScene
{
    const int Cars = 4;
    const float CarSpacing = 4.9f;
    const float DoorDistance = 1.5f;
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
            var letter = i % 2 == 0 ? "m" : "f";
            var figure = PeopleScene.Place(
                i % 2 == 1,
                default,
                0f,
                $"hair_1_{letter}",
                $"dress_1_{letter}",
                $"pant_0_{letter}",
                $"shoe_0_{letter}"
            );
            figure.AddComponent<Passenger>(p => (p.Animator, p.Car, p.Wait) = (figure.GetComponent<Animator>()!, car, i * StartDelay));
        }
        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(c => (c.FieldOfView, c.Near) = (15f, 0.05f));
        camera.Transform.Position = new(-22f, 3.2f, 0f);
        camera.Transform.LookAt(new(0f, 0.7f, 0f));
    }

    /// <summary>Gets in, stays at the wheel for a moment and gets out, over and over.</summary>
    sealed class Passenger : Component
    {
        [Authored]
        public Animator Animator = null!;

        [Authored]
        public CarModel Car = null!;
        public float Wait;

        protected override void OnStart() => StartRoutine(Live());

        System.Collections.IEnumerator Live()
        {
            var door = Car.DriverSeat!.Position with { X = Car.Transform.Position.X - DoorDistance, Y = 0f };
            Animator.ApplyRootMotion = true;
            Transform.SetPositionAndRotation(door, Rotations.FromEuler(0f, 90f, 0f));
            yield return ZarnEngine.Wait.Seconds(1f + Wait);
            while (true)
            {
                Turn(60f);
                CarSeats.GetIn(Animator, Car);
                yield return ZarnEngine.Wait.Seconds(CarSeats.Seconds);
                Turn(0f);
                var wheel = AtTheWheel.Seat(Animator, Car);
                yield return ZarnEngine.Wait.Seconds(1.5f);
                Turn(60f);
                Destroy(wheel);
                CarSeats.GetOut(Animator, Car, door, -90f);
                yield return ZarnEngine.Wait.Seconds(CarSeats.Seconds);
                Turn(0f);
                Transform.SetPositionAndRotation(door, Rotations.FromEuler(0f, 90f, 0f));
                yield return ZarnEngine.Wait.Seconds(1f);
            }
        }

        void Turn(float degrees)
        {
            if (Car.DriverDoor.Alive() is { } hinge)
                hinge.LocalEulerAngles = new(0f, degrees, 0f);
        }
    }
}
