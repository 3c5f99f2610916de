using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// Customers and clerks of a building with rooms. They come as soon as its rooms stand, one a frame, and go with them: whoever lets the
/// rooms come, a mission or the free city, has people in them and needn't do anything else. <see cref="OpenWorldTemplate"/> puts it onto
/// the building. In a mission nobody comes back whom it has driven away.
/// </summary>
public sealed class PeopleInRooms : Component
{
    /// <summary>Until one can walk in rooms that have just come.</summary>
    const float GroundSeconds = 600f;

    /// <summary>The size of what counts as the refuge, metres.</summary>
    static readonly Vector3 refugeSize = new(5f, 3f, 5f);

    [Authored]
    public RoomGuest[] Guests = [];

    /// <summary>Else it is the police office.</summary>
    public bool IsBank;

    [Runtime]
    readonly List<CharacterMotor> people = [];

    [Runtime]
    bool areRoomsThere,
        hasDrivenAway;

    /// <summary>Who is there now.</summary>
    public IReadOnlyList<CharacterMotor> People => people;

    /// <param name="refuge">In the building's frame: who has run there is out of sight, and leaves.</param>
    public static void Add(Transform building, bool isBank, RoomGuest[] guests, Vector3 refuge)
    {
        building.SceneObject.AddComponent<PeopleInRooms>(p => (p.IsBank, p.Guests) = (isBank, guests));
        var zone = new SceneObject("Refuge", building);
        zone.Transform.LocalPosition = refuge;
        zone.AddComponent<BoxCollider>(static b => (b.IsTrigger, b.Centre, b.Size) = (true, refugeSize.Y / 2f * Vector3.UnitY, refugeSize));
        zone.AddComponent<FleeZone>(static z => z.RemoveDelay = 0.5f);
    }

    protected override void OnFrame()
    {
        var isNeeded = GP_Environment.Instance is { IsDestroyed: false } city && city.HasRooms(IsBank);
        if (isNeeded == areRoomsThere)
            return;
        areRoomsThere = isNeeded;
        if (isNeeded)
            Bring();
        else
            TakeAway();
    }

    async void Bring()
    {
        if (hasDrivenAway && GamePlayManager.Mode == GamePlayManager.GameModeEnum.story)
            return;
        foreach (var (number, guest) in Guests.Index())
        {
            Waypoint[] round = [.. guest.Round.Select(point => point with { Position = Transform.TransformPoint(point.Position) })];
            if (!await Delay.Until(() => !areRoomsThere || HasFloor(round[0].Position), GroundSeconds, this))
                continue;
            if (!areRoomsThere)
                return;
            var one = Civilians.Place(guest.Look, round, new(SceneObject, nameof(OnCalledForHelp), PassCaller: true), number);
            one.Transform.SetParent(Transform);
            // He would stand for ever before a place that he can't get to.
            var (walker, waypoints) = (one.GetComponent<Actor>()!, one.GetComponent<Waypoints>()!);
            waypoints.Points = [.. round.Where(point => walker.CanMoveTo(point.Position))];
            people.Add(one);
            await Delay.NextFrame(this);
            if (!this || !areRoomsThere)
                return;
        }
    }

    /// <summary>Walkers' paths know the rooms by now: before that they lead through walls, on the street's level.</summary>
    static bool HasFloor(Vector3 place) => Navigation.FindNearest(place, 0.3f, out var ground) && ground.Y > place.Y - 0.05f;

    void TakeAway()
    {
        foreach (var one in people)
        {
            hasDrivenAway |= !one || one.GetComponent<CivilianBrain>() is { IsAlerted: true };
            if (one)
                Destroy(one.SceneObject);
        }
        people.Clear();
    }

    /// <summary>One of them has got through to the police.</summary>
    public void OnCalledForHelp(SceneObject caller) => StoryPeople.Current?.OnCalledForHelp(caller);
}
