using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// What happens as the player comes to a building of the story, goes in and leaves it: its walls let him look in, doors open, the rooms
/// come and go, and behind him the ways out may be shut.
/// </summary>
public sealed class StoryBuilding : Component
{
    /// <summary>How much is left of the walls while one looks through them.</summary>
    const float Opacity = 0.22f;

    /// <summary>Metres from its middle.</summary>
    const float FarOff = 60f;

    /// <summary>Else it is the police office.</summary>
    public bool IsBank;

    /// <summary>They come down behind him, until he has what he came for.</summary>
    public SlidingLeaf[] policeEnterObstacle = [];

    [Runtime]
    bool isInside,
        hasBeenInside,
        isCarThere,
        hasLeft;

    [Runtime]
    (Material?[] Solid, Material?[] Glassy)? shell;

    Event Entered => IsBank ? Events.GamePlay.BankOfficeEntered : Events.GamePlay.PoliceOfficeEntered;
    Event Exit => IsBank ? Events.GamePlay.BankOfficeExit : Events.GamePlay.PoliceOfficeExit;
    Event RoomsNeeded => IsBank ? Events.GamePlay.BankOfficeInsideSpawn : Events.GamePlay.PoliceOfficeInsideSpawn;
    Event LeftForCar => IsBank ? Events.UIGamePlay.Story2BankOfficeExit : Events.UIGamePlay.Story1PoliceOfficeExit;

    Transform? Walls =>
        GP_Environment.Instance.Alive() is not { } city ? null
        : IsBank ? city.bankOfficeInsidePoint
        : city.policeOfficeInsidePoint;

    static bool HasWhatHeCameFor => StoryModeManager.Instance is { IsDestroyed: false, Step: >= MissionStep.Freed };

    protected override void OnEnabled()
    {
        Hear(Events.UIGamePlay.Story1SpawnCar, _ => CarCame());
        Hear(Events.UIGamePlay.Story2SpawnCar, _ => CarCame());
        Hear(Events.UIGamePlay.Story1FriendsUnlocked, () => Shut(false));
    }

    protected override void OnDisabled() => LookThrough(false);

    /// <summary>Its zones notice only who walks: one may leave by car, too.</summary>
    protected override void OnFrame()
    {
        if (!isInside || PlayersEye.Body is not { } player || Vector3.Distance(player.Position, Transform.Position) < FarOff)
            return;
        Cross(BuildingZone.ExitArea);
        Cross(BuildingZone.Exit);
    }

    public void Cross(BuildingZone zone)
    {
        switch (zone)
        {
            case BuildingZone.Exit:
                if (!isInside)
                    break;
                isInside = false;
                Exit.Call();
                break;
            case BuildingZone.ExitArea:
                LookThrough(false);
                if (isCarThere)
                    TellLeft();
                break;
            case BuildingZone.EnterArea:
                RoomsNeeded.Call();
                LookThrough(true);
                OpenDoors();
                break;
            case BuildingZone.Inside:
                if (isInside)
                    break;
                isInside = true;
                Entered.Call();
                if (!hasBeenInside && !IsBank && GamePlayManager.Mode == GamePlayManager.GameModeEnum.story)
                    Events.UIGamePlay.Story1StartAnimation.Call();
                hasBeenInside = true;
                if (!HasWhatHeCameFor)
                    Shut(true);
                break;
        }
    }

    void CarCame()
    {
        isCarThere = true;
        if (hasBeenInside && !isInside)
            TellLeft(); // He was out before it came.
    }

    void TellLeft()
    {
        if (hasLeft || !HasWhatHeCameFor)
            return;
        hasLeft = true;
        LeftForCar.Call();
    }

    void Shut(bool on)
    {
        if (policeEnterObstacle.Length == 0)
            return;
        foreach (var shutter in policeEnterObstacle)
            shutter.IsOpen = !on;
        if (on)
            Events.Sound.GrenadeBomb.Call();
    }

    void OpenDoors()
    {
        if (Walls is not { } walls)
            return;
        var hasOpened = false;
        foreach (var door in walls.SceneObject.GetComponentsInChildren<BuildingDoor>())
        {
            hasOpened |= !door.IsOpen;
            door.IsOpen = true;
        }
        if (hasOpened)
            Events.Sound.DoorSound.Call();
    }

    /// <summary>The walls' renderer comes first below the building.</summary>
    void LookThrough(bool on)
    {
        if (Walls?.SceneObject.GetComponentInChildren<MeshRenderer>() is not { } walls)
            return;
        var (solid, glassy) = shell ??= (walls.SharedMaterials, MakeGlassy(walls.SharedMaterials));
        walls.SharedMaterials = on ? glassy : solid;
    }

    static Material?[] MakeGlassy(Material?[] solid) =>
        [
            .. solid.Select(static one =>
                one is null
                    ? null
                    : new Material(one.Name + ", seen through")
                    {
                        Kind = SurfaceKind.Transparent,
                        Color = one.Color with { A = Opacity },
                        Texture = one.Texture,
                        Smoothness = one.Smoothness,
                    }
            ),
        ];
}
