using Nimbo;

namespace ZarnStudios;

public sealed partial class CustomizationManager
{
    const string LoginFirsted = "LoginFirsted";

    /// <summary>The player of the last first login here: another one may sign in on the same device.</summary>
    const string SeededPlayer = "SeededPlayer";

    /// <summary>The service takes no more in one call.</summary>
    const int MostItemsAtOnce = 100;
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

    /// <summary>Gives a new account what everybody starts with. An old one on a new device keeps all that it has.</summary>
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
    /// Gives cars what they are sold with, if they lack it: the first one, gifts, and a car whose buyer quit before all of it
    /// was written down.
    /// </summary>
    async Task FurnishBareCars(TitleDataManager save, CarManager cars)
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
        // Skins cost nothing; old accounts have only the first.
        missing.AddRange(
            NimboAllItemsModule
                .AllItems.Where(item => item.Category == "skin" && !owned.Contains(item.ItemID))
                .Select(static item => item.ItemID)
        );
        foreach (var some in missing.Chunk(MostItemsAtOnce))
            await this.Insist<NimboGrantItemsResult>(done => NimboAllItemsModule.GrantItems(some, done));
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
