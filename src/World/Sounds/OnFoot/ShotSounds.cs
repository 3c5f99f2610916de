namespace ZarnWorld;

/// <summary>
/// Gunshots, mixed from a crack, a thump, the moving parts of the weapon, and the echo of the surroundings. Pistol, shotgun and rifle are
/// easy to tell apart by ear.
/// </summary>
static class ShotSounds
{
    static readonly Dictionary<(HeldItem, bool), ClipSet> made = [];

    /// <param name="isInside">
    /// Whether the echo is short and bright, as in a room. Otherwise it's long, with echoes from distant houses.
    /// </param>
    public static ClipSet Of(HeldItem gun, bool isInside) =>
        made.TryGetValue((gun, isInside), out var known) ? known : made[(gun, isInside)] = Make(gun, isInside);

    static ClipSet Make(HeldItem gun, bool isInside)
    {
        var name = $"{gun} {(isInside ? "inside" : "outside")}";
        Action<Noises> shot = gun switch
        {
            HeldItem.Shotgun => Shotgun,
            HeldItem.Rifle => Rifle,
            _ => Pistol,
        };
        var size = gun switch
        {
            HeldItem.Shotgun => 1.25f,
            HeldItem.Rifle => 1.1f,
            _ => 0.8f,
        };
        return Noises.MakeVariants(
            name,
            isInside ? 0.9f : 2.4f,
            n =>
            {
                shot(n);
                if (isInside)
                    Room(n, size);
                else
                    Street(n, size);
            },
            drive: 1.5f
        );
    }

    public static readonly ClipSet Blast = Noises.MakeVariants(
        "Blast",
        3.4f,
        static n =>
        {
            n.Hiss(0f, 0.012f, 600f, 9000f, 1.8f)
                .Hiss(0.001f, 0.10f, 60f, 1100f, 2.6f)
                .Thump(0f, 0.16f, 95f * n.Between(0.9f, 1.1f), 30f, 2.2f)
                .Hiss(0.05f, 0.5f, 70f, 700f, 0.8f, attack: 0.06f);
            for (var i = 0; i < 22; i++)
                n.Hiss(n.Between(0.35f, 1.6f), 0.010f, 700f, n.Between(2500f, 7000f), 0.10f);
            Street(n, 1.5f);
        },
        drive: 1.4f,
        count: 3
    );

    /// <summary>A dry, light shot.</summary>
    static void Pistol(Noises n) =>
        n.Hiss(0f, 0.0035f, 1800f, 15000f, 2.2f)
            .Hiss(0.0008f, 0.016f, 500f, 4200f, 1.5f)
            .Thump(0f, 0.022f, 330f * n.Between(0.95f, 1.05f), 150f, 0.9f)
            .Ring(0.030f, 0.010f, 0.10f, 2900f, 4300f, 5600f)
            .Ring(0.062f, 0.012f, 0.08f, 2300f, 3700f);

    /// <summary>A broad, heavy boom.</summary>
    static void Shotgun(Noises n) =>
        n.Hiss(0f, 0.006f, 900f, 9000f, 1.6f)
            .Hiss(0.001f, 0.030f, 120f, 1700f, 1.7f)
            .Thump(0f, 0.046f, 150f * n.Between(0.94f, 1.06f), 46f, 1.5f);

    /// <summary>A whip crack with a bark below it.</summary>
    static void Rifle(Noises n) =>
        n.Hiss(0f, 0.0022f, 3200f, 20000f, 3.2f)
            .Hiss(0.0060f, 0.0040f, 2200f, 16000f, 1.6f)
            .Hiss(0.001f, 0.026f, 260f, 3000f, 1.8f)
            .Thump(0f, 0.045f, 230f * n.Between(0.95f, 1.05f), 82f, 1.5f)
            .Ring(0.036f, 0.008f, 0.08f, 1900f, 3300f, 5100f);

    /// <summary>Adds many echoes at once, which fade quickly.</summary>
    static void Room(Noises n, float size)
    {
        for (var i = 0; i < 7; i++)
            n.Hiss(0.006f + i * n.Between(0.006f, 0.011f), 0.012f, 300f, 6500f, 0.5f * size / (1f + 0.4f * i));
        n.Hiss(0.012f, 0.075f * size, 180f, 3600f, 0.5f * size, attack: 0.008f);
    }

    /// <summary>Adds a rolling echo, followed by those of single houses, each duller than the last.</summary>
    static void Street(Noises n, float size)
    {
        n.Hiss(0.020f, 0.24f * size, 110f, 1500f, 0.34f * size, attack: 0.030f);
        var (at, dull) = (0f, 3600f);
        for (var i = 0; i < 4; i++)
        {
            at += n.Between(0.10f, 0.24f);
            n.Hiss(at, 0.050f + 0.030f * i, 160f, dull, 0.30f * size / (1f + 0.6f * i), attack: 0.008f + 0.008f * i);
            dull *= 0.68f;
        }
    }
}
