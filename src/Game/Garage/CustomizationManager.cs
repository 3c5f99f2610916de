using Nimbo;

namespace ZarnStudios;

/// <summary>
/// The looks of the player's cars: puts on them what he has chosen or stored. It also prepares the garage at the start
/// and after each return, and says when it is ready.
/// </summary>
public sealed partial class CustomizationManager : Component
{
    public static CustomizationManager? Instance;

    static readonly Guid OwnGarage = Guid.Empty;

    /// <summary>The garage has been prepared since the last return to it.</summary>
    [Runtime]
    public bool onceSelected;

    /// <summary>It can be used.</summary>
    [Runtime]
    bool isReady;

    /// <summary>Everything that the player owns.</summary>
    public List<NimboInventoryItem> allInventoryItems => NimboInventoryModule.GetInventoryFromCache(null).AllItems;

    static NimboItemsModule NimboAllItemsModule => NimboModule.Get<NimboItemsModule>();
    static NimboInventoryModule NimboInventoryModule => NimboModule.Get<NimboInventoryModule>();

    protected override void OnCreated()
    {
        // The cameras belong to the scene, the manager outlives it.
        if (Instance)
            Instance.categoryCameras = categoryCameras;
        PersistentManager.Claim(ref Instance, this);
    }

    protected override void OnEnabled()
    {
        Hear(Events.UILobby.CurrentCarIdChanged, CurrentCarIdChanged);
        Hear(Events.UILobby.CustomizeCatalogButtonClicked, CustomizeCatalogButtonClicked);
        Hear(Events.UILobby.CustomizeItemButtonClicked, CustomizeItemButtonClicked);
        Hear(Events.UILobby.BackToCustomize, BackToCustomize);
        HearStoredLooks();
        Game.Current.Figures.Offer("garageReady", this, () => IsGarageReady ? 1 : 0);
    }

    /// <summary>During a drive there are no cars in it.</summary>
    public bool IsGarageReady =>
        isReady
        && onceSelected
        && GarageSpawnManager.Instance
        && CarManager.Instance is { IsDestroyed: false, _carPropertiesList.Count: > 0 };
}
