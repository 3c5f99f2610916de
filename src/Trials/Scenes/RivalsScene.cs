using Rigwork.AI;
using Rigwork.Base;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>
/// Ten AI drivers race on the proving ground. Keys 1 to 0 choose a car, V changes the camera, and L shows the racing line.
/// </summary>
static class RivalsScene
{
    public static readonly SceneDefinition Definition = new("rivals", Build);

    static readonly string[] Field = ["car30", "car33", "car13", "car41", "car37", "car34", "car15", "car10", "car40", "car42"];

    static void Build()
    {
        TimeOfDay.Noon.Apply(new SceneObject("Sun").AddComponent<Light>());
        var road = RaceRoad.All.First();
        road.Build();
        var line = DriverPaths.Build(road.Line).Racing;
        var cars = RivalsTrial.Place(road.Line, line, Field.Select(id => CarDesigns.Find(id)!), d =>
            d.targetSpeedMultiplier = VehicleAIPathFollower.MaxBoldness
        );

        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        // drawn over the picture of VehicleFollower's camera
        camera.AddComponent<Camera>(c => (c.FieldOfView, c.Far, c.Depth) = (60f, 2500f, 1f));
        camera.AddComponent<AudioListener>();
        var chase = camera.AddComponent<ChaseCamera>(c => c.Target = cars[^1].Car.Transform);
        camera.AddComponent<CarPicker>(p => (p.Cars, p.Camera, p.Line) = (cars, chase, line));
        Readout.Add(() =>
            string.Join(
                '\n',
                cars.OrderByDescending(c => c.Progress)
                    .Select((c, i) => $"{i + 1}. {c.Car.Name}  {c.Car.Stats.currentSpeed:0} km/h  {c.Laps.Count} laps")
                    .Take(5)
            )
        );
        foreach (var car in cars)
            Game.Current.NamedValues.Offer(car.Car.Name + " metres", car, () => car.Progress);
    }

    sealed class CarPicker : Component
    {
        [Authored]
        public List<RacingCar> Cars = null!;

        [Authored]
        public ChaseCamera Camera = null!;

        [Authored]
        public VehicleAIPath Line = null!;

        /// <summary>Number of views: from behind, from the hood and from the driver's seat.</summary>
        const int Views = 3;

        [Runtime]
        Vehicle? picked;

        [Runtime]
        int view;

        protected override void OnFrame()
        {
            picked ??= Cars[^1].Car;
            for (var i = 0; i < Cars.Count; i++)
                if (Game.Current.Input[i == 9 ? Key.Digit0 : Key.Digit1 + i].WentDown)
                    picked = Cars[i].Car;
            if (Game.Current.Input[Key.V].WentDown)
                view = (view + 1) % Views;
            foreach (var car in Cars)
                for (var i = 0; i < Views - 1; i++)
                    car.Car.cameraArray[i].SetActive(car.Car == picked && view == i + 1);
            Camera.GetComponent<Camera>()!.Enabled = view == 0;
            Camera.Target = picked.Transform;
            if (ToolkitBehaviour.Manager is { } manager)
                manager.PlayerVehicle = picked;
            if (Game.Current.Input[Key.L].WentDown)
                SwitchLine();
        }

        void SwitchLine()
        {
            if (!ToolkitBehaviour.Settings.useAIPathVisualizer)
            {
                ToolkitBehaviour.Settings.useAIPathVisualizer = true;
                Line.showVisualizerAtStart = false;
                Line.CreatePathVisualizer();
            }
            if (Line.IsShowingVisualizer)
                Line.HidePathVisualizer();
            else
                Line.ShowPathVisualizer();
        }
    }
}
