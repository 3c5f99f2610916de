using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// Takes the pictures that the lobby shows of modes, races and levels, one after the other, as PNG files into the working
/// directory, and ends the game. <c>tools/photographs</c> runs it and puts them in their place.
/// </summary>
static class PhotographScene
{
    public static readonly SceneDefinition Definition = new("photographs", Build);

    static void Build()
    {
        var sun = new SceneObject("Sun").AddComponent<Light>();
        TimeOfDay.Indoors.Apply(sun);
        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(c => c.Far = 2500f);
        camera.AddComponent<Photographer>(p => p.Sun = sun);
    }

    sealed class Photographer : Component
    {
        /// <summary>Until everything far away has its picture.</summary>
        const int SettlingMilliseconds = 700;

        [Authored] public Light Sun = null!;

        protected override async void OnStart()
        {
            // Whoever opens the scene without a window only wants to see that it opens.
            if (Game.Current.Window is not { } window) return;
            SceneObject? ground = null;
            object? builtFor = null;
            foreach (var shot in AllPhotographs.List)
            {
                if (!Equals(builtFor, shot.Ground))
                {
                    if (ground) Destroy(ground);
                    ground = new SceneObject("Ground");
                    shot.BuildGround(ground.Transform);
                    builtFor = shot.Ground;
                }
                shot.Hour.Apply(Sun);
                (shot.IsInCity ? CityHours.Haze : shot.Place?.Haze)?.Apply();
                var cars = new SceneObject("Cars");
                foreach (var car in shot.Cars)
                {
                    var model = CarModels.Build(car.Id, cars.Transform);
                    model.Transform.SetPositionAndRotation(car.Position, car.Rotation);
                    model.GetComponent<CarModel>()!.SwitchLampsOn();
                }
                if (shot.Level is { } level) ParkTemplate.ShowBay(level, cars.Transform);
                var camera = GetComponent<Camera>()!;
                (camera.FieldOfView, Transform.Position) = (shot.FieldOfView, shot.Eye);
                camera.MirrorFloor = shot.Place is null && !shot.IsInCity ? 0f : null;
                Transform.LookAt(shot.Target);
                await Delay.Milliseconds(SettlingMilliseconds, this);
                window.SavePicture(shot.Name + ".png");
                Destroy(cars);
                await Delay.NextFrame(this);
            }
            Game.Current.Quit();
        }
    }
}
