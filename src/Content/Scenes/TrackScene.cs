using Rigwork.Core;

namespace ZarnContent;

/// <summary>A car on the proving ground: drive.</summary>
public static class TrackScene
{
    public static readonly SceneDefinition Definition = new(FreeDrive.SceneName, Build);

    static void Build()
    {
        var ownCar = FreeDrive.TakeCar();
        TimeOfDay.Noon.Apply(new SceneObject("Sun").AddComponent<Light>());
        ProvingGround.Build();

        VehicleCameras.PlaceRig();
        var clock = new SceneObject("Lap clock").AddComponent<LapClock>(c => c.Line = ProvingGround.Line);
        Vehicle.raceCountDownCompleted = true;
        var driver = new SceneObject("Driver").AddComponent<TestDriver>(d =>
        {
            d.Clock = clock;
            if (ownCar.Length > 0) d.FirstCar = ownCar;
        });
        if (ownCar.Length > 0) AddWayBack();
        var canvas = Kit.Canvas("Driving", takesFocus: false);
        CarDrivePanel.Add(canvas).ShowAlone();
        LapReadout.Add(canvas, clock);
        OfferFigures(driver, clock);
    }

    static void AddWayBack()
    {
        // The picture's quality follows what the player chose for the running game.
        new SceneObject(nameof(GamePlayUIManager))
            .AddComponent<GamePlayUIManager>(p => (p.gameStarted, p.popupPanel) = (true, PopupPanel.AddNotices()));
        GameManagers.PlaceSettings();
        var button = Kit.Button(Kit.Canvas("Way back", takesFocus: false), "Garage", ButtonStyle.Quiet, Icons.Back, "Back")
            .At(0f, 1f, Sizes.Edge, -Sizes.Edge)
            .Calls(static () => Game.Current.Scenes.LoadAsync(GarageScene.Definition.Name));
        button.SceneObject.AddComponent<WayBack>(w => w.Button = button);
    }

    static void OfferFigures(TestDriver driver, LapClock clock)
    {
        var figures = Game.Current.Figures;
        figures.Offer("speedKmh", driver, () => driver.Car.Stats.currentSpeed);
        figures.Offer("rpm", driver, () => driver.Car.Stats.engineRPM);
        figures.Offer("laps", driver, () => clock.Laps);
        figures.Offer("lapSeconds", driver, () => clock.Last);
        figures.Offer("progress", driver, () => clock.Progress);
        figures.Offer("beside", driver, () => clock.Beside);
    }
}
