namespace ZarnWorld;

/// <summary>Sounds of shots that hit a surface.</summary>
static class ImpactSounds
{
    static readonly ClipSet stone = Noises.MakeVariants("Hit stone", 0.3f, static n =>
        n.Hiss(0f, 0.010f, 900f, 9000f, 1.1f).Thump(0f, 0.012f, 520f, 240f, 0.6f).Hiss(0.030f, 0.040f, 2500f, 8000f, 0.12f, attack: 0.02f)
    );
    static readonly ClipSet soft = Noises.MakeVariants("Hit earth", 0.25f, static n =>
        n.Thump(0f, 0.022f, 190f * n.Between(0.9f, 1.1f), 90f, 0.9f).Hiss(0f, 0.018f, 250f, 2200f, 0.8f)
    );
    static readonly ClipSet wood = Noises.MakeVariants("Hit wood", 0.25f, static n =>
        n.Ring(0f, 0.016f, 0.9f, 430f * n.Between(0.9f, 1.1f), 770f, 1190f).Hiss(0f, 0.008f, 700f, 6000f, 0.9f)
    );
    static readonly ClipSet metal = Noises.MakeVariants("Hit metal", 0.6f, static n =>
        n.Ring(0f, 0.050f, 0.9f, 1230f * n.Between(0.85f, 1.2f), 2140f, 3370f, 4910f).Hiss(0f, 0.004f, 2000f, 14000f, 1.2f)
    );
    static readonly ClipSet body = Noises.MakeVariants("Hit somebody", 0.25f, static n =>
        n.Thump(0f, 0.028f, 150f * n.Between(0.9f, 1.1f), 80f, 1f).Hiss(0f, 0.012f, 200f, 1500f, 0.8f)
    );

    public static AudioClip Next(Surface surface)
    {
        var clips = surface switch
        {
            Surface.Metal => metal,
            Surface.Wood => wood,
            Surface.Body => body,
            Surface.Earth or Surface.Grass or Surface.Sand => soft,
            _ => stone,
        };
        return clips.Next();
    }

    public static readonly ClipSet[] All = [stone, soft, wood, metal, body];
}
