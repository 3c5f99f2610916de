using Nimbo;
using ZarnServices;

namespace ZarnContent;

/// <summary>What the backend service is configured with. Each area has its table in a file of its own.</summary>
public static class ServiceContent
{
    public static BackendContent Make() => new()
    {
        StartBalances = new() { ["GD"] = 1000, ["CR"] = 500, ["UQ"] = 10 },
        Catalogs = new() { ["NimboItems"] = [.. CarModels.Ids.Select(MakeCar)] },
        Categories = [new() { TitleKey = "NimboCategories", List = ["cars"] }],
        Levels = Levels.Make(),
        Avatars = Avatars.Table,
    };

    static CatalogItem MakeCar(string id) => new()
    {
        ItemId = id,
        DisplayName = CarModels.Data(id).Name,
        Tags = ["cars"],
        ItemClass = nameof(Nimbo.CarData),
        CustomData = JsonPlugin.ToJson(new Nimbo.CarData { IsEquippable = true }),
    };
}
