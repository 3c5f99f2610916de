using System.Numerics;
using Rigwork;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>
/// A straight road of 3 km with a tunnel, to see and hear speed. N takes the next car, F sets it to 250 km/h, T puts it in front of the
/// tunnel, P fits the shop's next rear wing, G changes the color of the nitrous flames, B bursts a tire, 1 to 4 change the time of day, and
/// O makes the mouse act as a touch screen.
/// </summary>
static class StraightScene
{
    const float Length = 3000f;
    const float TunnelFrom = 700f;
    const float TunnelTo = 1000f;
    const float Drop = 0.3f;

    /// <summary>250 km/h, in m/s.</summary>
    const float TopSpeed = 250f / 3.6f;

    public static readonly SceneDefinition Definition = new("straight", Build);

    static void Build()
    {
        var sun = new SceneObject("Sun").AddComponent<Light>();
        TimeOfDay.Noon.Apply(sun);
        sun.SceneObject.AddComponent<HourKeys>(h => h.Sun = sun);
        RoadPoint At(float z) =>
            new(0f, z)
            {
                Width = 14f,
                LeftBarrier = RoadBarrier.Rail,
                RightBarrier = RoadBarrier.Rail,
            };
        var line = new RoadLine([At(0f), At(TunnelFrom) with { Cover = RoadCover.Tunnel }, At(TunnelTo), At(Length)], isClosed: false);
        var area = new Bounds(new(0f, 0f, Length / 2f), new(500f, 0f, Length + 200f));
        var terrain = new Terrain(area, 12f, line);
        terrain.Build();
        var road = RoadBuilder.Build("Road", line, terrain).Transform;
        RoadFurniture.Light(line, terrain, road, 20f, TunnelFrom - 50f);
        Scatter.Plant(terrain, area, 0.4f);
        Undergrowth.SowVerges(terrain, line, road);

        VehicleCameras.PlaceRig();
        var driver = new SceneObject("Driver").AddComponent<StraightDriver>();
        CarDrivePanel.Add(Kit.Canvas("Driving", takesFocus: false)).ShowAlone();
        var figures = Game.Current.NamedValues;
        figures.Offer("rpm", driver, () => driver.Car.Stats.engineRPM);
        figures.Offer("metres", driver, () => driver.Car.Transform.Position.Z);
    }

    sealed class StraightDriver : Component
    {
        int index;
        int flame;
        int wing;
        SceneObject? fitted;
        SceneObject?[] flames = [];

        public Vehicle Car { get; private set; } = null!;

        protected override void OnCreated() => Take(Math.Max(CarDesigns.All.ToList().FindIndex(d => d.Id == "car10"), 0), 20f);

        protected override void OnFrame()
        {
            if (Game.Current.Input[Key.N].WentDown)
                Take((index + 1) % CarDesigns.All.Count, Car.Transform.Position.Z);
            if (Game.Current.Input[Key.O].WentDown)
                Game.Current.Input.MouseStandsForTouch = true;
            if (Game.Current.Input[Key.F].WentDown)
            {
                Car.Transform.SetPositionAndRotation(Car.Transform.Position with { X = 0f, Y = Drop }, Quaternion.Identity);
                Car.Rigidbody!.Velocity = new(0f, 0f, TopSpeed);
                Car.Rigidbody.AngularVelocity = default;
            }
            if (Game.Current.Input[Key.G].WentDown)
            {
                flame = (flame + 1) % flames.Length;
                for (var i = 0; i < flames.Length; i++)
                    flames[i].Alive()?.SetActive(i == flame);
            }
            if (Game.Current.Input[Key.P].WentDown)
                FitNextWing();
            if (Game.Current.Input[Key.B].WentDown)
                Car.Wheels[2].Instance!.ExplodeTire();
            if (Game.Current.Input[Key.T].WentDown)
                Car.Rigidbody!.Position = new(0f, Drop, TunnelFrom - 60f);
        }

        /// <summary>Fits the shop's next rear wing. After the last one, the car gets its original wing back.</summary>
        void FitNextWing()
        {
            if (fitted)
                Destroy(fitted);
            wing = (wing + 1) % CarParts.VersionsOf(CarPart.RearWing);
            fitted =
                wing == 0
                    ? null
                    : SceneObject.Instantiate(CarPartTemplates.Get(CarDesigns.All[index].Id, CarPart.RearWing, wing), Car.Transform);
        }

        void Take(int next, float distance)
        {
            index = next;
            wing = 0;
            fitted = null;
            if (Car)
                Destroy(Car.SceneObject);
            Car = CarFactory.Build(CarDesigns.All[index], new(0f, Drop, distance), Quaternion.Identity);
            CarDrivers.Seat(Car, DriverLook.Stranger(0));
            var (blue, red) = BoostFlames.AddTo(Car);
            flame = 0;
            flames = [null, blue, red];
            Car.RunEngine();
            if (VehicleManager.Instance is not { } manager)
                return;
            manager.PlayerTarget = Car;
            manager.ChangeCamera(0);
        }
    }
}
