using Nimbo;

namespace ZarnStudios;

/// <summary>
/// Applies the chosen or stored looks to the player's cars. Also prepares the garage at the start and after each return, and reports when
/// it's ready.
/// </summary>
public sealed partial class CustomizationManager : Component
{
    public static CustomizationManager? Instance;

    static readonly Guid OwnGarage = Guid.Empty;

    /// <summary>Whether the garage's preparation has started since the player last returned to it.</summary>
    [Runtime]
    public bool onceSelected;

    /// <summary>Whether the preparation of the garage is complete.</summary>
    [Runtime]
    bool isReady;

    /// <summary>Everything that the player owns.</summary>
    public List<NimboInventoryItem> allInventoryItems => NimboInventoryModule.GetInventoryFromCache(null).AllItems;

    static NimboItemsModule NimboAllItemsModule => NimboModule.Get<NimboItemsModule>();
    static NimboInventoryModule NimboInventoryModule => NimboModule.Get<NimboInventoryModule>();

    protected override void OnCreated()
    {
        // The cameras belong to the scene, but the manager outlives it.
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
        Game.Current.NamedValues.Offer("garageReady", this, () => IsGarageReady ? 1 : 0);
    }

    /// <summary>False during a drive, because the garage has no cars then.</summary>
    public bool IsGarageReady =>
        isReady
        && onceSelected
        && GarageSpawnManager.Instance
        && CarManager.Instance is { IsDestroyed: false, _carPropertiesList.Count: > 0 };
}
