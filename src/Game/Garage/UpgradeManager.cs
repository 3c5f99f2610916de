using Nimbo;
using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Upgrades the parts of a car, and applies the levels to the car.</summary>
public sealed partial class UpgradeManager : Component
{
    public static UpgradeManager? Instance;

    /// <summary>The part that the page shows.</summary>
    [Runtime]
    public string? categorySTR;

    /// <summary>The shown part's next level. Null while it's loading, and at the highest level.</summary>
    [Runtime]
    public UpgradeOffer? Offer { get; private set; }

    /// <summary>True while the shown part's next level is loading.</summary>
    [Runtime]
    public bool IsLoading { get; private set; }

    /// <summary>The levels of the player's chosen car, in the order of <see cref="UpgradePart.All"/>.</summary>
    public int[] Levels => [.. UpgradePart.All.Select(static part => TitleDataManager.Instance.Alive()?.LevelOf(part) ?? 0)];

    /// <summary>Number of the newest request. An older request stops when it sees that this has changed.</summary>
    [Runtime]
    int requestNumber;

    /// <summary>The car whose levels were loaded last. Cleared before a request, which may fail.</summary>
    [Runtime]
    string levelsCarId = "";

    static NimboInventoryModule Inventory => NimboModule.Get<NimboInventoryModule>();

    protected override void OnCreated() => PersistentManager.Claim(ref Instance, this);

    protected override void OnEnabled()
    {
        Hear(Events.UILobby.UpgradeCategorySelected, UpgradeCategorySelected);
        Hear(Events.Common.SavedUpgradeDatas, SavedUpgradeDatas);
        Game.Current.NamedValues.Offer("rating", this, static () =>
            CarManager.Instance.Alive()?.currentCarProperties is { } car ? car._carData.ppBase : 0
        );
    }

    /// <summary>Reloads the cost of the part's next level, and how much of it the player already has.</summary>
    public async void UpgradeCategorySelected(string category)
    {
        (categorySTR, Offer) = (category, null); // The previous part's level can't be bought any longer.
        var number = ++requestNumber;
        if (
            UpgradePart.All.FirstOrDefault(one => one.Category == category) is not { } part
            || TitleDataManager.Instance.Alive() is not { } save
            || CarManager.ChosenCarId is not { } car
        )
            return;
        IsLoading = true;
        var owned = await this.Insist<NimboGetInventoryResult>(done => Inventory.GetInventory(done));
        if (owned is null || number != requestNumber)
            return;
        do
        {
            levelsCarId = "";
            Events.Common.GetAllUpgradeData.Call(car, Guid.Empty, 0);
            await save.WhenCompleted(this);
            if (number != requestNumber || CarManager.ChosenCarId != car)
                return; // The player has moved on.
            if (levelsCarId != car)
                await BackendRetry.AskToRetry(this);
        } while (levelsCarId != car);
        BackendRetry.CloseMessage();
        var level = Levels[Array.IndexOf(UpgradePart.All, part)];
        Offer = UpgradeOffer.Find(car, part, level + 1, owned.AllItems);
        IsLoading = false;
        Events.UILobby.UpgradedCategorySelected.Call(category);
    }

    // ---- Effects of the levels ----

    void SavedUpgradeDatas(string carItemID, Guid matchId, uint netID, SceneObject car)
    {
        if (!car)
            return;
        if (netID == 0)
            levelsCarId = carItemID;
        Apply(carItemID, Levels, car); // While this event is raised, these are the levels of its car.
    }

    /// <summary>
    /// Applies the levels to the car's record and, if the car can drive, to its engine, tires, brakes, gearbox and nitro.
    /// </summary>
    public static void Apply(string carItemID, int[] levels, SceneObject car)
    {
        if (car.GetComponent<CarProperties>() is not { } properties || CarStats.Of(carItemID, levels) is not { } now)
            return;
        var data = properties._carData;
        data.basePower = now.Power;
        data.baseAcce = now.Torque;
        data.baseHandling = now.Handling;
        data.baseNitro = now.Nitro;
        data.ppBase = now.Rating;
        if (car.GetComponent<Vehicle>() is { } vehicle && CarTemplates.ForItem(carItemID)?.GetComponent<Vehicle>() is { } sold)
            CarStats.SharesOf(carItemID, levels).Tune(vehicle, sold);
    }

    /// <summary>Multipliers for a car's stats. They stay at 1, because the stats already include the upgrade levels.</summary>
    public sealed class CarUpgradeData
    {
        public float nitroMP = 1f;
        public float powerMP = 1f;
        public float handlingMP = 1f;
        public float acceMP = 1f;
        public float ppMP = 1f;
        public float sellPriceMP = 1f;
        public int upgradePrice;
        public int instantPrice;
    }
}
