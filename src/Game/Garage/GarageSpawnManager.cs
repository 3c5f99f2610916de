namespace ZarnStudios;

/// <summary>The garage's places: the cars stand on five of them, the player beside them.</summary>
public sealed class GarageSpawnManager : Component
{
    public static GarageSpawnManager? Instance;

    [Authored] public GarageVehicleSpawnPoint[] garageSpawnPoint = [];
    [Authored] public Transform garageCharacterSpawnPoint = null!;
    /// <summary>The player's figure.</summary>
    public SceneObject? garageCharacterPrefab;

    [Runtime] public SceneObject? currentCharacter;
    /// <summary>Garage index of the car that was chosen last.</summary>
    [Runtime] public int tmpIndex;

    protected override void OnCreated() => Instance = this;

    protected override void OnEnabled()
    {
        Hear(Events.UILobby.GarageCarSelected, GarageCarSelected);
        Hear(Events.Common.LoadGarage, LoadGarage);
    }

    protected override void OnStart() => LoadGarage();

    public GarageVehicleSpawnPoint PlaceOf(int garageIndex) => garageSpawnPoint[garageIndex % garageSpawnPoint.Length];

    void LoadGarage()
    {
        foreach (var place in garageSpawnPoint) place.inGarage = true;
        if (!currentCharacter && garageCharacterPrefab)
            currentCharacter = SceneObject.Instantiate(garageCharacterPrefab, garageCharacterSpawnPoint.Position,
                garageCharacterSpawnPoint.Rotation);
    }

    /// <summary>Play begins.</summary>
    public void StartGame()
    {
        Destroy(currentCharacter);
        foreach (var place in garageSpawnPoint) place.inGarage = false;
    }

    public void MarkFull(int cars)
    {
        for (var i = 0; i < garageSpawnPoint.Length; i++) garageSpawnPoint[i].fulled = i < cars;
        RefreshPlaces();
    }

    void GarageCarSelected(int garageIndex)
    {
        tmpIndex = garageIndex;
        RefreshPlaces();
    }

    /// <summary>A press counts on every car but the chosen one.</summary>
    void RefreshPlaces()
    {
        foreach (var place in garageSpawnPoint) place.SceneObject.SetActive(place.fulled && place != PlaceOf(tmpIndex));
    }

    /// <summary>One a frame, so that the picture goes on. Null when the garage is gone by then.</summary>
    public async Task<CarProperties?> SpawnGarageCar(CarProperties template, int garageIndex)
    {
        var place = PlaceOf(garageIndex).Transform;
        return await SceneObject.InstantiateAsync(template, place.Position, place.Rotation).Task is { } car && this ? car : null;
    }
}
