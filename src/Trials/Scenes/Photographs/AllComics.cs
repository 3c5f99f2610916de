using System.Numerics;

namespace ZarnTrials;

/// <summary>
/// The pictures of the comic page before each mission. They are lit brightly, because inking turns dark areas black. The player never
/// appears in them.
/// </summary>
static class AllComics
{
    static readonly TimeOfDay Dusk = TimeOfDay.Evening with { Ambient = 1.9f, Darkness = 0.8f };

    static readonly TimeOfDay Moon = TimeOfDay.Night with
    {
        SunIntensity = 1.9f,
        Ambient = 3.6f,
        SkyTop = new(0.06f, 0.08f, 0.24f),
        Horizon = new(0.3f, 0.24f, 0.36f),
    };

    /// <summary>The sun is high enough to shine between the towers onto the columns.</summary>
    static readonly TimeOfDay HighNoon = TimeOfDay.Noon with { Sun = new(62f, -20f), Ambient = 1.5f };

    static readonly TimeOfDay Lamps = TimeOfDay.Indoors with { LampHeight = 3.3f };
    static readonly TimeOfDay Hall = TimeOfDay.Indoors with { LampHeight = 7.4f };

    static readonly DriverLook Friend = DriverLook.Stranger(2);

    static DriverLook Officer(int number) => AllFighters.PoliceEasy[number].Look;

    static DriverLook Guard(int number) => AllFighters.GuardsEasy[number].Look;

    static void Offices(Transform root)
    {
        PoliceStation.BuildInside(root);
        PoliceStation.BuildBefore(root);
        PoliceStation.Outside.Build(root);
        foreach (var cell in PoliceStation.Cells)
            InnerDoors.AddBars(root, cell with { Place = cell.Place + 0.14f * Vector3.UnitY });
    }

    static void Vaults(Transform root)
    {
        Bank.BuildInside(root);
        Bank.BuildBefore(root);
        Bank.Outside.Build(root);
    }

    /// <summary>Places a car transporter with its door open and its ramp down.</summary>
    static void PlaceOpenTransporter(Transform root, CitySite site, Vector2 position, float heading)
    {
        var parts = TransportTruck.Build(root);
        var at = site.At(position.X, position.Y);
        parts.Truck.Transform.SetPositionAndRotation(new(at.X, site.Ground.Y, at.Y), Rotations.FromEuler(0f, site.Heading + heading, 0f));
        parts.Ramp.LocalPosition = new(0f, TransportTruck.Floor, 0f);
        parts.Ramp.LocalRotation = Rotations.FromEuler(
            -MathF.Asin(TransportTruck.Floor / TransportTruck.RampLength) * 180f / MathF.PI,
            0f,
            0f
        );
        parts.Door.LocalRotation = Rotations.FromEuler(92f, 0f, 0f);
    }

    public static Photo Find(string name) => List.First(photo => photo.Name == name);

    public static IReadOnlyList<Photo> List { get; } =
    [
        Photo.At(
            "comic-1-1",
            CitySite.PoliceOffice,
            Dusk,
            null,
            new(-6.4f, 1.5f, -20.4f),
            new(0.6f, 1.9f, -13.6f),
            50f,
            [("police", new(5.6f, 0.14f, -17.4f), 105f, 0f)],
            [new(Officer(0), new(-3.3f, 0.14f, -16.2f), 80f, "Chat", 1.4f), new(Officer(1), new(-2.2f, 0.14f, -15.7f), -110f, "Chat", 2.6f)]
        ),
        Photo.At(
            "comic-1-2",
            CitySite.PoliceOffice,
            Lamps,
            Offices,
            new(-13.2f, 1.65f, 1.5f),
            new(-12.7f, 1.5f, 3.9f),
            40f,
            [],
            [
                new(Friend, new(-13.1f, 0.14f, 3.0f), 122f, "Speak into the phone", 1.4f),
                new(Officer(0), new(-12f, 0.14f, 4.6f), 190f, "Look round", 0.6f),
            ]
        ),
        Photo.At(
            "comic-1-3",
            CitySite.PoliceOffice,
            Lamps,
            Offices,
            new(-11.3f, 1.6f, 5.3f),
            new(-12.1f, 1.42f, 7.6f),
            46f,
            [],
            [new(Friend, new(-12.1f, 0.14f, 7.75f), 160f, "Call", 0.8f)]
        ),
        Photo.At(
            "comic-1-4",
            CitySite.PoliceOffice,
            Lamps,
            Offices,
            new(5.9f, 1.2f, -1.6f),
            new(2f, 1.4f, -1.5f),
            44f,
            [],
            [
                new(Officer(2), new(3f, 0.14f, -1.9f), 48f, "Pistol: aim", 0.9f),
                new(Officer(3), new(0.9f, 0.14f, -0.9f), 52f, "Pistol: aim", 0.9f),
            ]
        ),
        Photo.At(
            "comic-1-5",
            CitySite.PoliceOffice,
            Dusk,
            null,
            new(-0.6f, 0.6f, -36f),
            new(2.6f, 1f, -30f),
            44f,
            [("car39", new(2.4f, 0f, -31f), 215f, 0f)],
            []
        ),
        Photo.At(
            "comic-2-1",
            CitySite.Bank,
            HighNoon,
            null,
            new(-11f, 1.6f, -33f),
            new(1f, 4.6f, -16f),
            56f,
            [],
            [
                new(DriverLook.Stranger(1), new(-7.4f, 0.14f, -28f), 60f, "Walk", 1.2f),
                new(DriverLook.Stranger(4), new(-1.4f, 0.14f, -25f), 200f, "Chat", 1f),
                new(DriverLook.Stranger(3), new(-0.3f, 0.14f, -25.5f), 260f, "Chat", 2f),
                new(Guard(0), new(3f, 0.14f, -18.6f), 190f, "Look round", 1f),
            ]
        ),
        Photo.At(
            "comic-2-2",
            CitySite.Bank,
            Hall,
            Vaults,
            new(7.9f, 1.75f, -2.1f),
            new(7.4f, 1.5f, 0.7f),
            36f,
            [],
            [new(WorkClothes.BankClerk(1), new(7.4f, 0.14f, 0.62f), 172f, "Chat", 1.5f)]
        ),
        Photo.At("comic-2-3", CitySite.Bank, Lamps, Vaults, new(1.3f, 1.55f, 7.3f), new(-0.2f, 0.95f, 9.3f), 46f, [], []),
        Photo.At(
            "comic-2-4",
            CitySite.Bank,
            Hall,
            Vaults,
            new(-3.0f, 1.1f, -10.3f),
            new(-0.7f, 1.45f, -7f),
            40f,
            [],
            [
                new(Guard(0), new(-1.4f, 0.14f, -8.2f), 205f, "Pistol: draw", 0.55f),
                new(Guard(1), new(0.8f, 0.14f, -6.4f), 200f, "Speak into the radio", 1.2f),
            ]
        ),
        Photo.At(
            "comic-2-5",
            CitySite.Port,
            TimeOfDay.Noon,
            null,
            new(-6f, 0.8f, -44f),
            new(-8f, 3.3f, -34f),
            50f,
            [("car16", new(-8f, 3.2f, -34f), 90f, 12f)],
            []
        ),
        Photo.InCity("comic-3-1", Moon, CityMap.Corner(14.02f, 7.7f), 180f, new(-4.5f, 3.6f, -11f), 50f, ("car10", 0f, 1.8f)),
        Photo.At(
            "comic-3-2",
            CitySite.PoliceOffice,
            Lamps,
            Offices,
            new(-14.2f, 1.6f, -10.6f),
            new(-14.6f, 1.5f, -8f),
            40f,
            [],
            [new(Officer(3), new(-14.5f, 0.14f, -9.2f), 170f, "Speak into the radio", 1.2f)]
        ),
        Photo.At(
            "comic-3-3",
            CitySite.PoliceOffice,
            Moon,
            null,
            new(0.5f, 0.7f, -42f),
            new(1.4f, 1.2f, -32f),
            46f,
            [
                ("police", new(0f, 0f, -34f), 185f, 0f),
                ("police", new(3.4f, 0f, -31f), 192f, 0f),
                ("police", new(-3.2f, 0f, -29.5f), 178f, 0f),
            ],
            []
        ),
        Photo.At(
            "comic-3-4",
            CitySite.TruckYard,
            Moon,
            null,
            new(-65.5f, 1.4f, -15f),
            new(-60.6f, 2.3f, 0f),
            42f,
            [("car42", new(-74f, 0f, 12f), 200f, 0f)],
            [new(WorkClothes.Mechanic(2), new(-63f, 0.02f, -7.2f), 195f, "Call", 0.8f)]
        ) with
        {
            Extras = static root => PlaceOpenTransporter(root, CitySite.TruckYard, new(-60f, -1f), 12f),
        },
        Photo.InCity("comic-3-5", Moon, CityMap.Corner(9.02f, 3.85f), 180f, new(-1.9f, 0.75f, -7.5f), 54f, ("car10", 0f, 0.4f)),
    ];
}
