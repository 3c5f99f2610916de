using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// Takes the pictures of modes, races and levels for the lobby, saves them as PNG files in the working directory, and quits the game. For
/// the comic pages, whose pictures are inked afterward, use <see cref="Comics"/>. <c>tools/photographs</c> runs both and moves the pictures
/// to the game's content.
/// </summary>
static class PhotographScene
{
    public static readonly SceneDefinition Definition = new("photographs", static () => Build(AllPhotographs.List));
    public static readonly SceneDefinition Comics = new("comics", static () => Build(AllComics.List));

    static void Build(IReadOnlyList<Photo> photos)
    {
        var sun = new SceneObject("Sun").AddComponent<Light>();
        TimeOfDay.Indoors.Apply(sun);
        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.AddComponent<Camera>(c => c.Far = 2500f);
        camera.AddComponent<Photographer>(p => (p.Sun, p.Photos) = (sun, photos));
    }

    sealed class Photographer : Component
    {
        /// <summary>Time for distant scenery to appear.</summary>
        const int SettlingMilliseconds = 700;

        /// <summary>
        /// Timeout for creating the people's bodies and clothes, in seconds. The first ones take long, because nothing is cached yet.
        /// </summary>
        const float DressingSeconds = 120f;

        [Authored]
        public Light Sun = null!;

        [Authored]
        public IReadOnlyList<Photo> Photos = null!;

        protected override async void OnStart()
        {
            // Without a window, as in tests, there is nothing to photograph.
            if (Game.Current.Window is not { } window)
                return;
            SceneObject? ground = null;
            object? builtFor = null;
            foreach (var shot in Photos)
            {
                shot.Hour.Apply(Sun); // Before the city is built, because some people are there only in the evening.
                (shot.IsInCity ? CityHours.Haze : shot.Place?.Haze)?.Apply();
                if (!Equals(builtFor, shot.Ground))
                {
                    if (ground)
                        Destroy(ground);
                    ground = new SceneObject("Ground");
                    shot.BuildGround(ground.Transform);
                    builtFor = shot.Ground;
                }
                var cars = new SceneObject("Cars");
                foreach (var car in shot.Cars)
                {
                    var model = CarModels.Build(car.Id, cars.Transform);
                    model.Transform.SetPositionAndRotation(car.Position, car.Rotation);
                    model.GetComponent<CarModel>()!.SwitchLampsOn();
                }
                Body[] people = [.. shot.People.Select(person => person.Place(cars.Transform)), .. ground!.GetComponentsInChildren<Body>()];
                shot.Extras?.Invoke(cars.Transform);
                if (shot.Level is { } level)
                    ParkTemplate.ShowBay(level, cars.Transform);
                var camera = GetComponent<Camera>()!;
                camera.FieldOfView = shot.FieldOfView;
                Transform.Position = shot.Eye;
                camera.MirrorFloor = shot is { Place: null, IsInCity: false, Rooms: null } ? 0f : null;
                Transform.LookAt(shot.Target);
                await Delay.Until(() => Array.TrueForAll(people, static body => body.IsShown), DressingSeconds, this);
                await Delay.Milliseconds(people.Length > 0 ? 2 * SettlingMilliseconds : SettlingMilliseconds, this);
                window.SavePicture(shot.Name + ".png");
                Destroy(cars);
                await Delay.NextFrame(this);
            }
            Game.Current.Quit();
        }
    }
}
