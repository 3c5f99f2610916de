using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Templates of all cars. Each car has one for driving, and one for show without physics.</summary>
public static class CarTemplates
{
    static readonly Dictionary<(string Id, bool Drives), SceneObject> made = [];

    /// <summary>Returns null if the item isn't a car that can be driven.</summary>
    public static SceneObject? ForItem(string itemId) =>
        CarDesigns.Find(itemId) is { } design && CarModels.Ids.Contains(itemId) ? Get(itemId, drives: true, root =>
            {
                CarFactory.BuildInto(root, design);
                NetworkTemplates.ShareCar(root, itemId);
            }) : null;

    /// <summary>Returns null if there is no such car.</summary>
    public static CarProperties? OnShow(string itemId) =>
        CarModels.Ids.Contains(itemId)
            ? Get(itemId, drives: false, root =>
                {
                    CarModels.BuildInto(root, itemId);
                    root.GetComponent<CarModel>()!.SwitchLampsOn();
                })
                .GetComponent<CarProperties>()
            : null;

    static SceneObject Get(string id, bool drives, Action<SceneObject> build)
    {
        if (made.TryGetValue((id, drives), out var template) && template)
            return template;
        return made[(id, drives)] = Game.Current.Scenes.MakeTemplate(id, root =>
        {
            build(root);
            root.AddComponent<CarProperties>(car =>
            {
                (car._carData.itemID, car.carLogo) = (id, new(Logos.Of(CarModels.Data(id).Make)));
                if (root.GetComponent<Vehicle>() is { } vehicle)
                    (car.nitroBlueGO, car.nitroRedGO) = BoostFlames.AddTo(vehicle);
            });
        });
    }
}
