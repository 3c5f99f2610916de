using System.Numerics;
using Nimbo;
using Rigwork.Core;

namespace ZarnStudios;

/// <remarks>Cars that drive.</remarks>
public sealed partial class CarManager
{
    const float RunningRpm = 1f;

    /// <summary>Play begins: the garage's cars go, their records stay readable.</summary>
    public void StartGame()
    {
        load++;
        // He drives the car that he has chosen, also where equipping it takes longer than the way to the start.
        if (tmpCurrentCarProperties.Alive() is { } chosen && _carPropertiesList.Contains(chosen))
            currentCarProperties = chosen;
        foreach (var car in _carPropertiesList)
            if (car)
                Destroy(car.SceneObject);
        _carPropertiesList.Clear();
        MemoryCleaning.Run();
    }

    /// <summary>The template of the player's current car.</summary>
    public SceneObject? GetCurrentStoryCar() => CarTemplates.ForItem(GetCurrentStoryCarItemID());

    /// <summary>Also when the car itself is gone already.</summary>
    public string GetCurrentStoryCarItemID() => currentCarProperties is { } car ? car._carData.itemID : "";

    /// <summary>The template of any car.</summary>
    public SceneObject? GetCurrentOpenWorld(string itemID) => CarTemplates.ForItem(itemID);

    /// <summary>A car for a computer driver, held in its place until somebody frees it. Null when there is no such car.</summary>
    public SceneObject? SpawnGamePlayBotCar(string carItemId, Vector3 position, Quaternion rotation)
    {
        if (CarTemplates.ForItem(carItemId) is not { } template)
            return null;
        var car = SceneObject.Instantiate(template, position, rotation);
        Describe(car.GetComponent<CarProperties>()!);
        if (car.GetComponent<RigidBody>() is { } body)
            body.IsKinematic = true;
        return car;
    }

    /// <summary>Name, class and points of a copy, as the catalogue has them.</summary>
    public void Describe(CarProperties car)
    {
        if (Items.GetFromCache(car._carData.itemID) is { } item)
            car.Describe(item);
    }

    protected override void OnFrame()
    {
        if (EnvironmentManager.Instance is not { IsDestroyed: false, gameStarted: true } || !currentCarProperties)
            return;
        if (currentCarProperties.GetComponent<Vehicle>() is { Stats.engineRPM: > RunningRpm and var rpm })
            Events.GamePlay.CurrentRpm.Call((int)rpm);
    }
}
