namespace ZarnWorld;

/// <summary>Sounds of hands that handle weapons: quiet and close.</summary>
static class HandSounds
{
    public static readonly ClipSet Empty = Noises.MakeVariants(
        "Empty",
        0.12f,
        static n => n.Ring(0f, 0.006f, 0.5f, 2600f, 4100f * n.Between(0.95f, 1.05f)).Hiss(0f, 0.003f, 1500f, 8000f, 0.5f),
        count: 3
    );
    public static readonly ClipSet MagazineOut = Noises.MakeVariants(
        "Magazine out",
        0.35f,
        static n => n.Ring(0f, 0.007f, 0.4f, 1900f, 3300f).Hiss(0.012f, 0.030f, 900f, 5200f, 0.35f, attack: 0.02f),
        count: 3
    );
    public static readonly ClipSet MagazineIn = Noises.MakeVariants(
        "Magazine in",
        0.35f,
        static n =>
            n.Hiss(0f, 0.018f, 900f, 4500f, 0.30f, attack: 0.012f)
                .Ring(0.055f, 0.011f, 0.6f, 1500f, 2700f, 3900f)
                .Thump(0.055f, 0.014f, 420f, 210f, 0.6f)
                .Hiss(0.055f, 0.006f, 1200f, 7000f, 0.6f),
        count: 3
    );
    public static readonly ClipSet Bolt = Noises.MakeVariants(
        "Bolt",
        0.35f,
        static n =>
            n.Hiss(0f, 0.022f, 1200f, 6000f, 0.35f, attack: 0.015f)
                .Ring(0.085f, 0.010f, 0.6f, 2100f, 3500f, 5300f)
                .Hiss(0.085f, 0.006f, 1200f, 9000f, 0.7f),
        count: 3
    );
    public static readonly ClipSet Shell = Noises.MakeVariants(
        "Shell",
        0.30f,
        static n =>
            n.Hiss(0f, 0.016f, 700f, 3600f, 0.35f, attack: 0.010f)
                .Thump(0.050f, 0.014f, 520f, 260f, 0.5f)
                .Ring(0.070f, 0.008f, 0.4f, 1700f, 2900f),
        count: 4
    );

    /// <summary>The slide moves back and forward.</summary>
    public static readonly ClipSet Pump = Noises.MakeVariants(
        "Pump",
        0.5f,
        static n =>
            n.Hiss(0f, 0.024f, 600f, 4200f, 0.45f, attack: 0.015f)
                .Thump(0.075f, 0.016f, 380f, 190f, 0.8f)
                .Hiss(0.075f, 0.009f, 900f, 6500f, 0.8f)
                .Hiss(0.170f, 0.022f, 700f, 4600f, 0.40f, attack: 0.015f)
                .Thump(0.265f, 0.018f, 460f, 230f, 0.9f)
                .Hiss(0.265f, 0.010f, 1000f, 7500f, 0.9f)
                .Ring(0.266f, 0.010f, 0.3f, 1800f, 2900f),
        count: 3
    );

    /// <summary>Rustling cloth and leather.</summary>
    public static readonly ClipSet Draw = Noises.MakeVariants(
        "Draw",
        0.35f,
        static n => n.Hiss(0f, 0.050f, 900f, 4200f, 0.30f, attack: 0.05f).Ring(0.17f, 0.006f, 0.2f, 2400f, 3800f),
        count: 3
    );
    public static readonly ClipSet Swing = Noises.MakeVariants(
        "Swing",
        0.4f,
        static n => n.Hiss(0f, 0.045f, 500f * n.Between(0.9f, 1.2f), 2600f, 0.7f, attack: 0.09f),
        count: 4
    );
    public static readonly ClipSet Strike = Noises.MakeVariants(
        "Strike",
        0.3f,
        static n => n.Thump(0f, 0.030f, 210f * n.Between(0.9f, 1.1f), 90f, 1.1f).Hiss(0f, 0.014f, 300f, 2600f, 0.9f),
        count: 4
    );

    /// <summary>Confirms a hit. Only the shooter hears it.</summary>
    public static readonly ClipSet Tick = Noises.MakeVariants(
        "Tick",
        0.08f,
        static n => n.Ring(0f, 0.008f, 0.55f, 1850f, 3700f).Hiss(0f, 0.002f, 2500f, 9000f, 0.3f),
        count: 2
    );

    public static readonly ClipSet[] All = [Empty, MagazineOut, MagazineIn, Bolt, Shell, Pump, Draw, Swing, Strike, Tick];
}
