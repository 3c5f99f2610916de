using GroundModule = Rigwork.Core.VehicleGroundMapper.GroundModule;

namespace ZarnWorld;

/// <summary>Sounds of tires on each ground. Rolling is quiet, and a skid gets louder with its slip.</summary>
static class TireSounds
{
    const float Rolling = 0.014f;
    const float Skidding = 0.065f;

    /// <summary>Loudness of sliding on loose ground, relative to rolling there.</summary>
    const float LooseSkidding = 1.3f;

    /// <summary>Length of each loop, in seconds.</summary>
    const float Length = 2f;

    public static void SetUp(GroundModule[] grounds)
    {
        var (flatRoll, flatSkid) = (CarLoops.Loop("Flat tyre rolls", Length, Flapping), CarLoops.Loop("Rim scrapes", Length, Scraping));
        var squeal = CarLoops.Loop("Tyres squeal", Length, n => Squeal(n, 640f, 668f, 905f, 1260f));
        var lockedUp = CarLoops.Loop("Tyres locked", Length, n => Squeal(n, 830f, 871f, 1190f, 1730f));
        var spinning = CarLoops.Loop("Tyres spin", Length, n => Squeal(n, 470f, 512f, 760f, 1010f));
        var hard = CarLoops.Loop("Rolling on asphalt", Length, n => Hum(n).Level(Rolling));
        var concrete = CarLoops.Loop("Rolling on concrete", Length, n => Hum(n).Add(Edges(n, 8), 0.5f).Level(Rolling * 1.3f));
        var curb = CarLoops.Loop("Rolling on a kerb", Length, n => Edges(n, 44).Level(0.16f));
        var gravel = Loose("gravel", 0.07f, static n => Stones(n, 900, 1700f).Add(SoundLoop.Noise(n, 31).LowPass(250f), 1.2f));
        var dirt = Loose("dirt", 0.045f, static n => Stones(n, 250, 950f).Add(SoundLoop.Noise(n, 32).LowPass(200f), 2f));
        var grass = Loose("grass", 0.05f, static n =>
            SoundLoop.Noise(n, 33).HighPass(1700f).HighPass(1700f).LowPass(4200f).LowPass(6000f).Shape(SoundLoop.Drift(n, 23, 0.4f))
        );
        var sand = Loose("sand", 0.05f, static n =>
            SoundLoop.Noise(n, 34).HighPass(300f).LowPass(2200f).Shape(SoundLoop.Drift(n, 5, 0.2f))
        );

        for (var i = 0; i < grounds.Length; i++)
        {
            ref var ground = ref grounds[i];
            ground.flatRollClip = flatRoll;
            ground.flatSkidClip = flatSkid;
            ground.rollClip = (Ground)i switch
            {
                Ground.Concrete => concrete,
                Ground.Curb => curb,
                Ground.Gravel => gravel.Roll,
                Ground.Dirt => dirt.Roll,
                Ground.Grass => grass.Roll,
                Ground.Sand => sand.Roll,
                _ => hard,
            };
            (ground.forwardSkidClip, ground.brakeSkidClip, ground.sidewaysSkidClip) = (Ground)i switch
            {
                Ground.Gravel => Same(gravel.Skid),
                Ground.Dirt => Same(dirt.Skid),
                Ground.Grass => Same(grass.Skid),
                Ground.Sand => Same(sand.Skid),
                _ => (spinning, lockedUp, squeal),
            };
        }

        static (AudioClip, AudioClip, AudioClip) Same(AudioClip clip) => (clip, clip, clip);
    }

    /// <summary>Makes both sounds of a loose ground, which differ only in loudness.</summary>
    static (AudioClip Roll, AudioClip Skid) Loose(string name, float rolling, Func<int, SoundLoop> make) =>
        (
            CarLoops.Loop("Rolling on " + name, Length, n => make(n).Level(rolling)),
            CarLoops.Loop("Sliding on " + name, Length, n => make(n).Level(rolling * LooseSkidding))
        );

    static SoundLoop Hum(int length) =>
        SoundLoop.Noise(length, 30).LowPass(500f).LowPass(900f).Add(SoundLoop.Noise(length, 35).Resonate(850f, 1.5f), 0.12f);

    /// <summary>Several tones that drift against each other, and the roar of the rubber.</summary>
    static SoundLoop Squeal(int length, params ReadOnlySpan<float> hertz) =>
        SoundLoop
            .Tones(length, 26f, hertz)
            .Add(SoundLoop.Noise(length, 36).Resonate(hertz[0], 1f), 1.5f)
            .Shape(SoundLoop.Drift(length, 13, 0.3f))
            .Level(Skidding);

    static SoundLoop Stones(int length, int perSecond, float hertz)
    {
        var loop = new SoundLoop(length);
        var random = new Random(37);
        for (var i = 0; i < perSecond * Length; i++)
            loop.Samples[random.Next(length)] += (random.NextSingle() * 2f - 1f) * (0.3f + random.NextSingle());
        return new SoundLoop(length).Add(loop, 3f).Resonate(hertz, 1.5f).Add(loop.Resonate(hertz * 1.7f, 2f), 2f);
    }

    /// <summary>A tire that hits evenly spaced edges.</summary>
    static SoundLoop Edges(int length, int edges)
    {
        var loop = new SoundLoop(length);
        for (var i = 0; i < edges; i++)
        for (var j = 0; j < 60; j++)
            loop.Samples[(int)((long)i * length / edges) + j] = 1f;
        return new SoundLoop(length).Add(loop, 1f).Resonate(95f, 2f).Add(loop.Resonate(420f, 1.5f), 0.4f);
    }

    static SoundLoop Flapping(int length) => Edges(length, 22).Add(SoundLoop.Noise(length, 38).LowPass(600f), 0.05f).Level(0.14f);

    static SoundLoop Scraping(int length) =>
        SoundLoop
            .Noise(length, 39)
            .Resonate(1740f, 5f)
            .Add(SoundLoop.Noise(length, 40).Resonate(2870f, 6f), 0.8f)
            .Add(SoundLoop.Noise(length, 41).HighPass(500f), 0.1f)
            .Shape(SoundLoop.Drift(length, 31, 0.5f))
            .Level(0.2f);
}
