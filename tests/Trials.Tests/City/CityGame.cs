using System.Numerics;
using Rigwork.Core;

namespace TrialsTests;

/// <summary>The ground of the city, on which tests can place cars.</summary>
sealed class CityGame : TestGame
{
    public CityGame(Action? build = null)
        : base(frameSeconds: 1f / 50f)
    {
        AllAssets.Register(Game);
        Game.Scenes.Register(new("City", () =>
            {
                CityGround.Scenery.Build(new SceneObject("City").Transform);
                build?.Invoke();
            }));
        Game.Scenes.Load("City");
    }

    /// <summary>Places a car on a street, with its engine running, at the given speed.</summary>
    public static Vehicle Car(string id, Vector2 position, float heading, float kmh = 0f)
    {
        var car = CarFactory.Build(
            CarDesigns.Find(id)!,
            new(position.X, CityLand.Level(position) + 0.25f, position.Y),
            Rotations.FromEuler(0f, heading, 0f)
        );
        car.RunEngine();
        car.Rigidbody!.Velocity = car.Transform.Forward * (kmh / 3.6f);
        return car;
    }
}
