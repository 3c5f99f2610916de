using Nimbo;
using ZarnServices;

namespace ZarnContent;

/// <summary>What the backend service is configured with. Each area has its table in a file of its own.</summary>
public static class ServiceContent
{
    const string LevelTableKey = "NimboLevelTable";

    public static BackendContent Make()
    {
        var levels = Levels.Make();
        return new()
        {
            StartBalances = new() { ["GD"] = 1000, ["CR"] = 500, ["UQ"] = 10 },
            Catalogs = new() { ["NimboItems"] = [.. CarModels.Ids.Select(MakeCar)] },
            Categories = [new() { TitleKey = "NimboCategories", List = ["cars"] }],
            Levels = levels,
            Avatars = Avatars.Table,
            TitleData = new() { [LevelTableKey] = new() { DataKey = LevelTableKey, CustomDataClassName = nameof(ProfileLevelTable), CustomRawData = JsonPlugin.ToJson(levels) } },
        };
    }

    static CatalogItem MakeCar(string id) => new()
    {
        ItemId = id,
        DisplayName = CarModels.Data(id).Name,
        Tags = ["cars"],
        ItemClass = nameof(Nimbo.CarData),
        CustomData = JsonPlugin.ToJson(new Nimbo.CarData { IsEquippable = true }),
    };
}
