namespace ZarnWorld;

/// <summary>
/// Footsteps on all kinds of ground: the heel lands, then the ball of the foot. When running, both land harder, and almost at the same
/// time.
/// </summary>
static class StepSounds
{
    static readonly Dictionary<(Surface, bool), ClipSet> made = [];

    public static ClipSet Of(Surface surface, bool runs)
    {
        if (surface == Surface.Body)
            surface = Surface.Earth;
        return made.TryGetValue((surface, runs), out var known) ? known : made[(surface, runs)] = Make(surface, runs);
    }

    static ClipSet Make(Surface surface, bool runs)
    {
        var (force, roll) = runs ? (1.25f, 0.030f) : (0.8f, 0.075f);
        return Noises.MakeVariants($"{(runs ? "Run" : "Walk")} on {surface}", 0.36f, n => AddStep(n, surface, force, roll));
    }

    static void AddStep(Noises n, Surface surface, float force, float roll)
    {
        var tone = n.Between(0.88f, 1.14f);
        roll *= n.Between(0.85f, 1.2f);
        switch (surface)
        {
            case Surface.Gravel:
                for (var i = 0; i < 9; i++)
                    n.Hiss(
                        i * roll * 0.22f + n.Between(0f, 0.008f),
                        n.Between(0.004f, 0.010f),
                        1300f,
                        n.Between(4200f, 8500f),
                        0.42f * force
                    );
                n.Thump(0f, 0.020f, 130f * tone, 70f, 0.30f * force);
                break;
            case Surface.Grass:
                n.Hiss(0f, 0.034f, 700f, 4200f, 0.24f * force, attack: 0.012f)
                    .Hiss(roll, 0.030f, 900f, 5200f, 0.20f * force, attack: 0.015f)
                    .Thump(0f, 0.022f, 105f * tone, 60f, 0.34f * force);
                break;
            case Surface.Earth or Surface.Sand:
                n.Thump(0f, 0.024f, 115f * tone, 62f, 0.42f * force)
                    .Hiss(0f, 0.026f, 260f, 2100f, 0.36f * force, attack: 0.004f)
                    .Hiss(roll, 0.034f, 600f, surface == Surface.Sand ? 5200f : 2600f, 0.24f * force, attack: 0.014f);
                break;
            case Surface.Wood:
                n.Ring(0f, 0.024f, 0.55f * force, 118f * tone, 203f * tone, 371f * tone)
                    .Hiss(0f, 0.007f, 300f, 3000f, 0.40f * force)
                    .Hiss(roll, 0.010f, 400f, 2800f, 0.24f * force, attack: 0.004f);
                break;
            case Surface.Metal:
                n.Ring(0f, 0.060f, 0.50f * force, 171f * tone, 457f * tone, 923f * tone, 1490f * tone)
                    .Hiss(0f, 0.005f, 900f, 7000f, 0.40f * force)
                    .Hiss(roll, 0.010f, 900f, 5000f, 0.18f * force, attack: 0.004f);
                break;
            default:
                n.Hiss(0f, 0.0055f, 700f, 5200f * tone, 0.52f * force)
                    .Thump(0f, 0.015f, 165f * tone, 88f, 0.40f * force)
                    .Hiss(roll, 0.014f, 900f, 4200f, 0.20f * force, attack: 0.006f);
                break;
        }
    }
}
