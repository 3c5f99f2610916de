using Nimbo;

namespace ZarnStudios;

/// <summary>The player's cars: those in the garage, the one he drives, and the one that the showroom shows.</summary>
public sealed partial class CarManager : Component
{
    public const string CarsCategory = "cars";
    public const int CarsPerPage = GarageHall.PlaceCount;

    public static CarManager? Instance;

    /// <summary>By garage index, in the order of the inventory; in the showroom only the shown car.</summary>
    [Runtime]
    public List<CarProperties> _carPropertiesList = [];

    /// <summary>The equipped one, in the showroom the shown one, in play the one that is driven.</summary>
    [Runtime]
    public CarProperties? currentCarProperties;

    /// <summary>The one chosen to be the next current car.</summary>
    [Runtime]
    public CarProperties? tmpCurrentCarProperties;

    /// <summary>The car on show in the showroom.</summary>
    [Runtime]
    public CarProperties? tmpCurrentCar;

    /// <summary>The page of the garage that is shown, from 1.</summary>
    [Runtime]
    public int garageCount = 1;

    /// <summary>The chosen car is the equipped one.</summary>
    [Runtime]
    public bool carItemEquipped;

    /// <summary>The item id of the car that the player sees as his: equipping it may take a moment longer.</summary>
    public static string? ChosenCarId => Instance.Alive()?.tmpCurrentCarProperties.Alive()?._carData.itemID;

    /// <summary>All that the catalogue has.</summary>
    public List<NimboItem> AllCarItems => Items.AllItems.FindAll(static item => item.Category == CarsCategory);

    /// <summary>Those that the player owns, as last loaded.</summary>
    [Runtime]
    public List<NimboInventoryItem> AllInventoryCarItems { get; private set; } = [];

    static NimboItemsModule Items => NimboModule.Get<NimboItemsModule>();
    static NimboInventoryModule NimboInventory => NimboModule.Get<NimboInventoryModule>();

    protected override void OnCreated() => PersistentManager.Claim(ref Instance, this);

    protected override void OnEnabled()
    {
        Hear(Game.Current.Scenes.ActiveSceneChanged, OnSceneChanged);
        Hear(Events.UILobby.GarageCarSelected, GarageCarSelected);
        Hear(Events.UILobby.ShowRoomCarSelected, ShowRoomCarSelected);
        Hear(Events.Common.LoadGarage, LoadGarage);
        Hear(Events.Common.NextRace, _ => PrepareAnew());
        Hear(Events.Common.NextPark, PrepareAnew);
        Game.Current.Figures.Offer("cars", this, () => _carPropertiesList.Count);
        Game.Current.Figures.Offer("currentCar", this, () => currentCarProperties ? currentCarProperties.currentCarID : -1);
        Game.Current.Figures.Offer("garagePage", this, () => garageCount);
    }

    /// <summary>The cars stand in the scene: each new one needs them anew.</summary>
    void OnSceneChanged((Scene Old, Scene New) change)
    {
        if (ShowRoomManager.Instance)
            OpenShowRoom();
        else if (GarageSpawnManager.Instance)
            LoadGarage();
    }

    /// <summary>After a change of page.</summary>
    public void NextGarage() => LoadGarage();

    /// <summary>The next current car is prepared as thoroughly as the first.</summary>
    static void PrepareAnew()
    {
        if (CustomizationManager.Instance)
            CustomizationManager.Instance.onceSelected = false;
    }

    /// <summary>Chooses the car at this garage index and equips it.</summary>
    void GarageCarSelected(int index)
    {
        if (index < 0 || index >= _carPropertiesList.Count)
            return;
        tmpCurrentCarProperties = _carPropertiesList[index];
        ShowPageOf(index);
        EquipItem();
    }

    void ShowPageOf(int index)
    {
        garageCount = index / CarsPerPage + 1;
        for (var i = 0; i < _carPropertiesList.Count; i++)
            if (_carPropertiesList[i])
                _carPropertiesList[i].SceneObject.SetActive(i / CarsPerPage == garageCount - 1);
        if (GarageSpawnManager.Instance)
            GarageSpawnManager.Instance.MarkFull(_carPropertiesList.Count - (garageCount - 1) * CarsPerPage);
    }
}
