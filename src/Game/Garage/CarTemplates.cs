using Rigwork.Core;

namespace ZarnStudios;

/// <summary>
/// The cars to copy, with their records. Those that drive are linked to the catalogue's cars; those on show are only
/// looked at and cost no physics.
/// </summary>
public static class CarTemplates
{
    static readonly Dictionary<(string Id, bool Drives), SceneObject> made = [];

    /// <summary>Null when the item is no car that can be driven.</summary>
    public static SceneObject? ForItem(string itemId) => CarDesigns.Find(itemId) is { } design && CarModels.Ids.Contains(itemId)
        ? Get(itemId, drives: true, root =>
        {
            CarFactory.BuildInto(root, design);
            NetworkTemplates.ShareCar(root, itemId);
        }) : null;

    /// <summary>Null when there is no such car.</summary>
    public static CarProperties? OnShow(string itemId) => CarModels.Ids.Contains(itemId)
        ? Get(itemId, drives: false, root =>
        {
            CarModels.BuildInto(root, itemId);
            SwitchLampsOn(root.GetComponent<CarModel>()!);
        }).GetComponent<CarProperties>() : null;

    /// <summary>Nobody drives it, so nothing else lights them.</summary>
    static void SwitchLampsOn(CarModel car)
    {
        foreach (var material in car.Body.SharedMaterials)
            material!.Emission = material.Name switch
            {
                nameof(Finish.HeadLamp) => new(0.85f, 0.9f, 1f),
                nameof(Finish.TailLamp) => new(0.5f, 0.02f, 0.02f),
                _ => material.Emission,
            };
    }

    static SceneObject Get(string id, bool drives, Action<SceneObject> build)
    {
        if (made.TryGetValue((id, drives), out var template) && template) return template;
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
