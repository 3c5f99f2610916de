using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// Builds the city's navigation surfaces once characters need them: at the start if there are pedestrians or the mission is on foot,
/// otherwise when the player gets out of a car.
/// </summary>
public sealed class WalkableCity : Component
{
    /// <summary>
    /// Size of the area around a building with rooms, in meters. Navigation also uses the colliders there, because the plan doesn't contain
    /// the building's walls.
    /// </summary>
    static readonly Vector3 BuildingSize = new(64f, 24f, 64f);

    [Runtime]
    bool isBegun;

    protected override void OnEnabled() => Hear(Events.UIGamePlay.GetOutCarButtonClicked, _ => Begin());

    protected override void OnStart()
    {
        if (GamePlayManager.Mode == GamePlayManager.GameModeEnum.story && !StoryModeManager.IsAtWheelOnly)
            Begin();
    }

    public async void Begin()
    {
        if (isBegun)
            return;
        isBegun = true;
        var walks = await Background.Run(static () => new CityWalks(CityPlan.Get()));
        if (IsDestroyed)
            return;
        foreach (var site in (CitySite[])[CitySite.PoliceOffice, CitySite.Bank])
            Add(Transform, walks, site.Ground, BuildingSize, Layers.All);
        Add(Transform, walks, CityMapSheet.Area.Center with { Y = 50f }, CityMapSheet.Area.Size with { Y = 160f });
    }

    /// <param name="colliders">Layers whose colliders count in addition to the plan.</param>
    public static NavigationSurface Add(Transform parent, CityWalks walks, Vector3 center, Vector3 size, int colliders = 0)
    {
        var region = new SceneObject("Walkable", parent);
        region.Transform.Position = center;
        return region.AddComponent<NavigationSurface>(s =>
            (s.Plan, s.Size, s.LayerMask) = (walks, size, colliders == 0 ? 0 : s.LayerMask & colliders)
        );
    }
}
