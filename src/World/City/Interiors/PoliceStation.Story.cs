using System.Numerics;

namespace ZarnWorld;

/// <remarks>The police station in the story: its people, and its rooms before and after the jailbreak.</remarks>
public static partial class PoliceStation
{
    /// <summary>Cell of the friend whom the player frees.</summary>
    public static Doorway LockedCell => Cells[1];

    public static readonly Vector3 Prisoner = new(-9.4f, 0.14f, 9.6f);

    /// <summary>Route from the street to the bars, through every door on the way.</summary>
    public static readonly Vector3[] EntryRoute =
    [
        new(0f, 0.14f, Front - 1.4f),
        new(-3.9f, 0.14f, -4.6f),
        new(-8f, 0.14f, 1.4f),
        new(-10.5f, 0.14f, 5.9f),
    ];

    public static readonly Vector3[] AlarmLamps =
    [
        new(0f, 3.1f, -3.3f),
        new(-14f, 3.1f, -0.3f),
        new(14f, 3.1f, -0.3f),
        new(-8f, 3.1f, 6.6f),
        new(8f, 3.1f, 0.4f),
    ];

    /// <summary>Patrol routes of the police officers, in the building's local space.</summary>
    public static readonly Waypoint[][] Rounds =
    [
        [Stop(-2.4f, -4.6f, 5f), Stop(2.4f, -4.6f, 4f)],
        [Stop(-13.2f, -5f, 5f), Stop(-13.2f, -10.4f, 3f)],
        [Stop(7.4f, -5f, 6f), Stop(7.4f, -10.4f, 2f)],
        [Stop(-15.5f, -1.8f, 4f), Stop(-1f, -1.8f, 2f)],
        [Stop(-15.5f, 2f, 5f), Stop(-0.6f, 5.6f, 4f)],
        // These two meet.
        [Stop(4.2f, 1.6f, 4f), Stop(12.4f, 7.8f, 7f)],
        [Stop(14.6f, 11f, 4f), Stop(10.6f, 7.6f, 7f)],
        [Stop(13.4f, -5f, 5f), Stop(16.8f, -10.4f, 3f)],
    ];

    /// <summary>Patrol routes of the second wave, between the cells and both exits.</summary>
    public static readonly Waypoint[][] SecondWaveRounds =
    [
        [Stop(-3.6f, -9.6f, 3f), Stop(1f, -9.4f, 2f)],
        [Stop(3.8f, -4.8f, 4f), Stop(3.8f, -9.4f, 2f)],
        [Stop(14.8f, 9f, 4f), Stop(9f, 7.2f, 3f)],
        [Stop(15.5f, -1.8f, 3f), Stop(5f, -1.8f, 2f)],
    ];

    /// <summary>Clerks: one at the counter in the hall, one in an office.</summary>
    public static RoomGuest[] Guests =>
        [
            new(WorkClothes.BankClerk(3), [Stop(0.4f, -5.35f, 14f), Stop(2.4f, -4.2f, 3f)]),
            new(WorkClothes.BankClerk(2), [Stop(-8.6f, -6.6f, 12f), Stop(-7.4f, -4.2f, 4f)]),
        ];

    /// <summary>Where people flee to: a side office, since nobody can leave once the shutters are down.</summary>
    public static readonly Vector3 Refuge = new(-16.2f, 0f, -5.6f);

    static Waypoint Stop(float x, float z, float pause) => new(new(x, 0.14f, z), Pause: pause);

    public static void BuildBefore(Transform root) => BuildState("Police office, quiet", root, static rooms =>
        {
            foreach (var x in OfficeDesks)
                rooms.AddChair(x + 0.1f, -7.05f);
            foreach (var x in CellDesks)
                rooms.AddChair(x + 0.1f, 4.55f);
        });

    public static void BuildAfter(Transform root) => BuildState("Police office, upset", root, static rooms =>
        {
            foreach (var x in OfficeDesks)
            {
                rooms.AddUpsetChair(x + 0.7f, -6.5f, x * 37f);
                rooms.AddDrawer(x - 0.8f, -6.6f, x * 21f);
                rooms.AddLitter(Paper, x, -5.8f, 14, Sheet);
            }
            foreach (var x in CellDesks)
                rooms.AddUpsetChair(x + 0.4f, 5.1f, x * 53f);
            rooms.AddLitter(Paper, -8f, -1.6f, 16, Sheet, 2f);
            rooms.AddLitter(Paper, 0.5f, -4.6f, 18, Sheet, 2.2f);
        });

    static readonly Color Paper = new(0.93f, 0.92f, 0.87f);
    static readonly Vector2 Sheet = new(0.21f, 0.3f);

    static void BuildState(string name, Transform root, Action<RoomBuilder> furnish)
    {
        var rooms = new RoomBuilder(name) { Floor = 0.14f };
        furnish(rooms);
        rooms.Finish(root);
    }
}
