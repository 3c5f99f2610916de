namespace ZarnKit;

/// <summary>Confetti in the game's colors, thrown behind a reward.</summary>
public sealed class Confetti : Component
{
    const int ScrapsOfColour = 14;

    [Authored]
    public ParticleSystem[] Colours = [];

    public void Throw()
    {
        foreach (var colour in Colours)
            colour.Emit(ScrapsOfColour);
    }

    /// <summary>Adds confetti that bursts from the center of the parent.</summary>
    public static Confetti Add(Component parent)
    {
        var area = Kit.Area(parent, "Confetti").At(0.5f, 0.5f);
        return area.SceneObject.AddComponent<Confetti>(c =>
            c.Colours = [.. ((Color[])[Palette.Accent, Palette.Gold, Palette.Text]).Select(Scraps)]
        );

        ParticleSystem Scraps(Color color)
        {
            var scraps = Kit.Area(area, "Scraps").SceneObject;
            var system = scraps.AddComponent<ParticleSystem>(p =>
            {
                (p.PlaysOnStart, p.SimulatesInWorldSpace, p.EmissionEnabled) = (false, false, false);
                // In canvas units: the scraps burst outward, then fall.
                (p.StartSpeed, p.SpreadAngle, p.GravityFactor, p.Drag) = (1500f, 85f, 110f, 1.6f);
                (p.StartSize, p.StartLifetime, p.Spin, p.Variation) = (15f, 1.5f, 500f, 0.6f);
                p.StartColor = color;
            });
            scraps.AddComponent<UIParticleSystem>();
            return system;
        }
    }
}
