using System.Numerics;
using Rigwork.Core;

namespace ZarnContent;

/// <summary>Places the cameras, the garage's cars, the game modes, the network, and the lobby.</summary>
static class GameWorld
{
    const int MinimapPixels = 256;
    const float MinimapHeight = 120f;

    /// <summary>
    /// Registers the city. Races and parking levels have environments of their own; all other modes take place in the city.
    /// </summary>
    public static void Register(AssetStore assets) => assets.Register(ObjectLoadManager.GameEnvironment, OpenWorldTemplate.Make);

    public static void Place()
    {
        var driving = Switchable<Camera>("Driving camera", c => (c.FieldOfView, c.Far, c.Depth) = (60f, 2500f, 1f));
        var walking = Switchable<Camera>("Walking camera", c => (c.Near, c.Far) = (0.08f, 2500f));
        // While the player is on foot, this is the main camera. Navigation needs it, too, to build the paths near the player first.
        walking.SceneObject.Tag = "MainCamera";
        walking.SceneObject.AddComponent<AudioListener>();
        walking.SceneObject.AddComponent<ThirdPersonCamera>();
        walking.SceneObject.AddComponent<CameraGlide>();
        walking.SceneObject.AddComponent<MobileCamera>(static c => c.Enabled = false);
        walking.SceneObject.AddComponent<CameraDriver>(static d => d.Enabled = false);
        var minimap = Switchable<Camera>("Minimap camera", c =>
        {
            c.Target = MinimapPicture();
            c.OrthographicSize = 130f;
            c.LayerMask = 1 << Layers.Map;
            c.Background = CameraBackground.Color;
            c.BackgroundColor = Palette.Back;
        });

        var map = Switchable<Camera>("Map camera", c =>
        {
            c.OrthographicSize = 420f;
            c.LayerMask = 1 << Layers.Map;
            c.Depth = 5f;
            c.Background = CameraBackground.Color;
            c.BackgroundColor = Palette.Back;
        });

        VehicleCameras.PlaceRig(driving);
        driving.Transform.Parent!.SceneObject.AddComponent<CameraGlide>();
        new SceneObject(nameof(GPCameraManager)).AddComponent<GPCameraManager>(d =>
        {
            d.gpMainCamera = walking;
            d.minimapCamera = minimap;
            d.mapCamera = map;
            d.raceVehicleFollower = driving.GetComponentInParent<VehicleFollower>(includeInactive: true)!;
        });
        GarageCars.Place(driving);
        new SceneObject(nameof(GamePlayManager)).AddComponent<GamePlayManager>(g =>
        {
            g.vehicleCamera = driving;
            g.characterCamera = walking;
            g.minimapCamera = minimap;
            (g.skyDome, g.minimapArrow) = (new SceneObject("Sky dome").Transform, new SceneObject("Minimap arrow").Transform);
            g.minimapPositionOffset = new(0f, MinimapHeight, 0f);
            g.minimapRotationOffset = new(90f, 0f, 0f);
        });
        new SceneObject(nameof(EnvironmentManager)).AddComponent<EnvironmentManager>(e =>
        {
            e._ENVlightmapColor = LightSets.OfWorld;
            e._lightmapColor = LightSets.OfPoliceOffice;
            e._banklightmapColor = LightSets.OfBank;
            e.currentglobalVolume = driving.GetComponent<PictureEffects>();
        });
        PlaceModes();
        StoryLineRenderer.Add();
        PlaceStarts();
        PlaceNetwork();
        new SceneObject(nameof(OnlineRaceManager)).AddComponent<OnlineRaceManager>(static o => o.onlineRaceClassList = AllRaces.Online);
        Lobby.Place();
    }

    static void PlaceNetwork()
    {
        var holder = new SceneObject("Network");
        var matches = holder.AddComponent<OnlineGameSpawner>();
        holder.AddComponent<MatchNetworkManager>(m => m.onlineGameSpawner = matches);
    }

    /// <summary>Places the starting positions for the players of one match.</summary>
    static void PlaceStarts()
    {
        var holder = new SceneObject(nameof(GPSpawnManager));
        var (walkers, cars) = (Row("Player", CityStarts.Walker), Row("Car", CityStarts.Car));
        holder.AddComponent<GPSpawnManager>(p =>
        {
            p.characterSpawnTransform = p.characterOnlineCustomSpawnTransform = p.characterOpenWorldTransform = walkers;
            p.vehicleOpenWorldTransform = cars;
        });

        Transform[] Row(string name, Func<int, (Vector3, float)> placeOf) =>
            [
                .. Enumerable
                    .Range(0, CityStarts.Players)
                    .Select(i =>
                    {
                        var (position, heading) = placeOf(i);
                        var place = new SceneObject($"{name} {i + 1}", holder.Transform).Transform;
                        place.SetPositionAndRotation(position, Rotations.FromEuler(0f, heading, 0f));
                        return place;
                    }),
            ];
    }

    static void PlaceModes()
    {
        new SceneObject(nameof(PlaceKeeper)).AddComponent<PlaceKeeper>();
        new SceneObject(nameof(PathManager)).AddComponent<PathManager>();
        new SceneObject(nameof(RaceModeManager)).AddComponent<RaceModeManager>(r =>
            (r.raceButtonArray, r.avatarBotSpriteArray) = (AllRaces.Rows, [.. Avatars.Icons.Select(avatar => avatar.Icon)])
        );
        new SceneObject(nameof(ParkModeManager)).AddComponent<ParkModeManager>(p => p.parkClass = AllParking.Levels);
        new SceneObject(nameof(StoryModeManager)).AddComponent<StoryModeManager>(s => s.storyObjectPrefabArray = AllMissions.Templates);
    }

    /// <summary>Returns the minimap's texture, which is created once and then reused.</summary>
    static RenderTexture MinimapPicture()
    {
        const string path = "Pictures/Minimap";
        var assets = Game.Current.Assets;
        if (!assets.Exists(path))
            assets.Register(path, static () => new RenderTexture(MinimapPixels, MinimapPixels));
        return assets.Load<RenderTexture>(path)!;
    }

    /// <summary>Creates an object with this component. It stays inactive until a mode activates it.</summary>
    static T Switchable<T>(string name, Action<T>? setUp = null)
        where T : Component, new()
    {
        var holder = new SceneObject(name);
        holder.SetActive(false);
        return holder.AddComponent(setUp);
    }
}
