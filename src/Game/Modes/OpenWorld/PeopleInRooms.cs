using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// Customers and clerks of a building with rooms. They are spawned one per frame as soon as the rooms are loaded, and removed together with
/// the rooms. In a mission, nobody comes back once people there were alarmed.
/// </summary>
public sealed class PeopleInRooms : Component
{
    /// <summary>Maximum time to wait, in seconds, until characters can walk in newly loaded rooms.</summary>
    const float GroundSeconds = 600f;

    /// <summary>Size of the area to which people flee, in meters.</summary>
    static readonly Vector3 refugeSize = new(5f, 3f, 5f);

    [Authored]
    public RoomGuest[] Guests = [];

    /// <summary>Whether the building is the bank. Otherwise, it's the police office.</summary>
    public bool IsBank;

    [Runtime]
    readonly List<CharacterMotor> people = [];

    [Runtime]
    bool areRoomsThere;

    [Runtime]
    bool hasDrivenAway;

    /// <summary>The people who are in the building now.</summary>
    public IReadOnlyList<CharacterMotor> People => people;

    /// <param name="refuge">Position in the building's local space. People who have fled there are out of sight, and disappear.</param>
    public static void Add(Transform building, bool isBank, RoomGuest[] guests, Vector3 refuge)
    {
        building.SceneObject.AddComponent<PeopleInRooms>(p => (p.IsBank, p.Guests) = (isBank, guests));
        var zone = new SceneObject("Refuge", building);
        zone.Transform.LocalPosition = refuge;
        zone.AddComponent<BoxCollider>(static b => (b.IsTrigger, b.Center, b.Size) = (true, refugeSize.Y / 2f * Vector3.UnitY, refugeSize));
        zone.AddComponent<FleeZone>(static z => z.RemoveDelay = 0.5f);
    }

    protected override void OnFrame()
    {
        var isNeeded = GP_Environment.Instance is { IsDestroyed: false } city && city.HasRooms(IsBank);
        if (isNeeded == areRoomsThere)
            return;
        areRoomsThere = isNeeded;
        if (isNeeded)
            Spawn();
        else
            Remove();
    }

    async void Spawn()
    {
        if (hasDrivenAway && GamePlayManager.Mode == GamePlayManager.GameModeEnum.story)
            return;
        foreach (var (number, guest) in Guests.Index())
        {
            Waypoint[] path = [.. guest.Round.Select(point => point with { Position = Transform.TransformPoint(point.Position) })];
            if (!await Delay.Until(() => !areRoomsThere || HasFloor(path[0].Position), GroundSeconds, this))
                continue;
            if (!areRoomsThere)
                return;
            var person = Civilians.Place(guest.Look, path, new(SceneObject, nameof(OnCalledForHelp), PassCaller: true), number);
            person.Transform.SetParent(Transform);
            // Characters would wait forever at a waypoint that they can't reach.
            var (walker, waypoints) = (person.GetComponent<Actor>()!, person.GetComponent<Waypoints>()!);
            waypoints.Points = [.. path.Where(point => walker.CanMoveTo(point.Position))];
            people.Add(person);
            await Delay.NextFrame(this);
            if (!this || !areRoomsThere)
                return;
        }
    }

    /// <summary>Whether navigation already knows the rooms. Before that, paths lead through walls, at street level.</summary>
    static bool HasFloor(Vector3 position) => Navigation.FindNearest(position, 0.3f, out var ground) && ground.Y > position.Y - 0.05f;

    void Remove()
    {
        foreach (var person in people)
        {
            hasDrivenAway |= !person || person.GetComponent<CivilianBrain>() is { IsAlerted: true };
            if (person)
                Destroy(person.SceneObject);
        }
        people.Clear();
    }

    /// <summary>Called when one of the people has phoned the police.</summary>
    public void OnCalledForHelp(SceneObject caller) => StoryPeople.Current?.OnCalledForHelp(caller);
}
