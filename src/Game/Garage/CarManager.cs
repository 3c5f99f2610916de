using Nimbo;

namespace ZarnStudios;

/// <summary>Manages the player's cars: those in the garage, the one being driven, and the one on show in the showroom.</summary>
public sealed partial class CarManager : Component
{
    public const string CarsCategory = "cars";
    public const int CarsPerPage = GarageHall.BayCount;

    public static CarManager? Instance;

    /// <summary>Cars in the garage, in the order of the inventory. In the showroom, only the car on show.</summary>
    [Runtime]
    public List<CarProperties> _carPropertiesList = [];

    /// <summary>The equipped car; in the showroom the one on show, and while playing the one being driven.</summary>
    [Runtime]
    public CarProperties? currentCarProperties;

    /// <summary>The car chosen to become the current one.</summary>
    [Runtime]
    public CarProperties? tmpCurrentCarProperties;

    /// <summary>The car on show in the showroom.</summary>
    [Runtime]
    public CarProperties? tmpCurrentCar;

    /// <summary>Page of the garage that is open, starting at 1.</summary>
    [Runtime]
    public int garageCount = 1;

    /// <summary>Whether the chosen car is the equipped one.</summary>
    [Runtime]
    public bool carItemEquipped;

    /// <summary>Item id of the car that the player has chosen. Equipping it may take a moment longer.</summary>
    public static string? ChosenCarId => Instance.Alive()?.tmpCurrentCarProperties.Alive()?._carData.itemID;

    /// <summary>All cars in the catalog.</summary>
    public List<NimboItem> AllCarItems => Items.AllItems.FindAll(static item => item.Category == CarsCategory);

    /// <summary>The cars that the player owns, as last loaded.</summary>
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
        Hear(Events.Common.NextRace, _ => RequestPreparation());
        Hear(Events.Common.NextPark, RequestPreparation);
        Game.Current.NamedValues.Offer("cars", this, () => _carPropertiesList.Count);
        Game.Current.NamedValues.Offer("currentCar", this, () => currentCarProperties ? currentCarProperties.currentCarID : -1);
        Game.Current.NamedValues.Offer("garagePage", this, () => garageCount);
    }

    /// <summary>The cars are part of the scene, so each new scene needs new ones.</summary>
    void OnSceneChanged((Scene Old, Scene New) change)
    {
        if (ShowRoomManager.Instance)
            OpenShowRoom();
        else if (GarageSpawnManager.Instance)
            LoadGarage();
    }

    public void NextGarage() => LoadGarage();

    /// <summary>Makes the garage repeat its full preparation the next time that the current car changes.</summary>
    static void RequestPreparation()
    {
        if (CustomizationManager.Instance)
            CustomizationManager.Instance.onceSelected = false;
    }

    /// <summary>Selects the car at this garage index and equips it.</summary>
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
