using Nimbo;

namespace ZarnStudios;

public sealed partial class CustomizationManager
{
    const string LoginFirsted = "LoginFirsted";

    /// <summary>Key for the id of the player who got the starting items last. Several players may share a device.</summary>
    const string SeededPlayer = "SeededPlayer";

    /// <summary>Limit of the service for one call.</summary>
    const int MaxItemsPerCall = 100;

    static readonly string[] FirstClothes =
    [
        "gen_1",
        "hair_1_m",
        "skin_1",
        "dress_0_m",
        "pant_0_m",
        "shoe_0_m",
        "gen_2",
        "hair_1_f",
        "dress_0_f",
        "pant_0_f",
        "shoe_0_f",
    ];

    /// <summary>Gives a new account its starting items. An existing account on a new device keeps what it has.</summary>
    async Task SeedFirstLogin(TitleDataManager save)
    {
        var (preferences, player) = (Game.Current.Preferences, PrefManager._Instance!.GetPlayfabID());
        if (preferences.GetInt(LoginFirsted) != 0 && preferences.GetString(SeededPlayer) == player)
            return;
        if (await save.ReadStoredKeys() is not { } stored)
            return; // The next start tries again.

        if (!stored.Contains("char_gen"))
            SaveFirstClothes();
        var owned = allInventoryItems.Select(item => item.ItemID).ToHashSet();
        string[] missing = [.. FirstClothes.Where(item => !owned.Contains(item))];
        if (missing.Length > 0 && await this.Insist<NimboGrantItemsResult>(done => NimboAllItemsModule.GrantItems(missing, done)) is null)
            return;
        await save.WhenCompleted(this);
        preferences.SetInt(LoginFirsted, 1);
        preferences.SetString(SeededPlayer, player);
    }

    static void SaveNewLevels(string carItemID)
    {
        Events.Common.SaveBuyCarEngineData.Call(carItemID, OwnGarage, 0);
        Events.Common.SaveUpgradeDatas.Call(carItemID, "1", OwnGarage, 0);
    }

    /// <summary>
    /// Gives cars the stock items that they lack. This affects the first car, gifts, and cars whose buyer quit before everything was saved.
    /// </summary>
    async Task AddMissingItems(TitleDataManager save, CarManager cars)
    {
        if (await save.ReadStoredKeys() is not { } stored)
            return; // The next start tries again.
        var owned = allInventoryItems.Select(item => item.ItemID).ToHashSet();
        var missing = new List<string>();
        foreach (var car in cars.AllInventoryCarItems.Select(item => item.ItemID).Distinct())
        {
            if (!stored.Contains("cbc" + car))
                Events.Common.SaveBuyCarData.Call(car, OwnGarage, 0);
            if (!stored.Contains("eng" + car))
                SaveNewLevels(car);
            missing.AddRange(CarLook.FirstItemsOf(car).Where(item => !owned.Contains(item)));
        }
        // Skins are free, but old accounts have only the first one.
        missing.AddRange(
            NimboAllItemsModule
                .AllItems.Where(item => item.Category == "skin" && !owned.Contains(item.ItemID))
                .Select(static item => item.ItemID)
        );
        foreach (var batch in missing.Chunk(MaxItemsPerCall))
            await this.Insist<NimboGrantItemsResult>(done => NimboAllItemsModule.GrantItems(batch, done));
        await save.WhenCompleted(this);
    }

    static void SaveFirstClothes()
    {
        var letter = CharacterSelectPanel.Chosen;
        Events.Common.SaveGen.Call(letter, "gen_1_" + letter, OwnGarage, 0);
        Events.Common.SaveSkin.Call("skin_1", OwnGarage, 0);
        foreach (var one in (string[])["m", "f"])
        {
            Events.Common.SaveHair.Call("hair_1_" + one, OwnGarage, 0);
            Events.Common.SaveDress.Call(one, "dress_0_" + one, OwnGarage, 0);
            Events.Common.SavePants.Call(one, "pant_0_" + one, OwnGarage, 0);
            Events.Common.SaveShoe.Call(one, "shoe_0_" + one, OwnGarage, 0);
        }
    }
}
