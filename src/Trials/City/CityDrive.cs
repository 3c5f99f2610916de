using Rigwork;
using Rigwork.Core;

namespace ZarnTrials;

/// <summary>Builds the whole open world with a car in it, as in the game but without the surrounding pages.</summary>
public static class CityDrive
{
    const string Car = "car10";

    public static (Vehicle Car, GP_Environment World) Place(Game game, RoadLine line)
    {
        Vehicle car = null!;
        game.Scenes.Register(new("City drive", () =>
            {
                ModeScene.Place();
                CityGround.Scenery.Build(new SceneObject("City").Transform);
                SceneObject.Instantiate(OpenWorldTemplate.Make());
                car = CarFactory.Build(CarDesigns.Find(Car)!, line[2].At(0f, 0.3f), Rotations.Look(line[2].Forward));
            }));
        game.Scenes.Load("City drive");
        game.Frame(0.02f);
        ModeScene.FollowWithCameras(car);
        car.RunEngine();
        Events.UIGamePlay.DriveCarButtonClicked.Call(car.SceneObject, car.SceneObject);
        GP_Environment.Instance!.Uncover();
        return (car, GP_Environment.Instance);
    }
}
