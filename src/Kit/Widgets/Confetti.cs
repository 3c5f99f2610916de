namespace ZarnKit;

/// <summary>Confetti in the game's colors, thrown behind a reward.</summary>
public sealed class Confetti : Component
{
    const int ScrapsPerColor = 14;

    [Authored]
    public ParticleSystem[] Colors = [];

    public void Throw()
    {
        foreach (var color in Colors)
            color.Emit(ScrapsPerColor);
    }

    /// <summary>Adds confetti that bursts from the center of the parent.</summary>
    public static Confetti Add(Component parent)
    {
        var area = Kit.Area(parent, "Confetti").At(0.5f, 0.5f);
        return area.SceneObject.AddComponent<Confetti>(c =>
            c.Colors = [.. ((Color[])[Palette.Accent, Palette.Gold, Palette.Text]).Select(Scraps)]
        );

        ParticleSystem Scraps(Color color)
        {
            var scraps = Kit.Area(area, "Scraps").SceneObject;
            var system = scraps.AddComponent<ParticleSystem>(p =>
            {
                p.PlaysOnStart = false;
                p.SimulatesInWorldSpace = false;
                p.EmissionEnabled = false;
                // In canvas units: the scraps burst outward, then fall.
                p.StartSpeed = 1500f;
                p.SpreadAngle = 85f;
                p.GravityFactor = 110f;
                p.Drag = 1.6f;
                p.StartSize = 15f;
                p.StartLifetime = 1.5f;
                p.Spin = 500f;
                p.Variation = 0.6f;
                p.StartColor = color;
            });
            scraps.AddComponent<UIParticleSystem>();
            return system;
        }
    }
}
