using System.Numerics;

namespace ZarnWorld;

/// <summary>Ambient sounds of the districts: bells, gulls and waves, the hum of the works, wind on the hill.</summary>
public static class CitySounds
{
    const float BellsRange = 420f;
    const float SeaRange = 160f;
    const float HumRange = 220f;
    const float WindRange = 420f;
    const float TalkRange = 50f;
    const float TrainRange = 190f;

    /// <summary>Interval at which the church bells ring, in seconds.</summary>
    const float BellsSeconds = 300f;

    public static void Place(Transform parent)
    {
        AmbientSound.AddOutdoors(parent);
        Add("Bells", MakeBells, CitySite.Church.Ground + 26f * Vector3.UnitY, 0.35f, BellsRange, BellsSeconds);
        foreach (var column in (float[])[3f, 9f, 13f, 17f])
            Add("Waves", MakeWaves, AtShore(column), 0.4f, SeaRange);
        foreach (var column in (float[])[3f, 10f, 15f])
            Add("Gulls", MakeGulls, AtShore(column) + 14f * Vector3.UnitY, 0.32f, SeaRange * 1.4f);
        Add("Hum", MakeHum, CitySite.Gasworks.Ground + 6f * Vector3.UnitY, 0.4f, HumRange);
        Add("Wind", MakeWind, CitySite.Lookout.Ground + 12f * Vector3.UnitY, 0.45f, WindRange);

        void Add(string name, Func<AudioClip> make, Vector3 position, float volume, float reach, float interval = 0f) =>
            CitySounds.Add(parent, name, make, position, volume, reach, interval);

        static Vector3 AtShore(float column) => new(CityMap.Corner(column, 0f).X, CityLand.Quay, CityMap.Corner(column, 0f).Y - 12f);
    }

    /// <summary>Adds the voices of people who stand together.</summary>
    public static void AddTalk(Transform parent, Vector3 position) =>
        Add(parent, "Talk", static () => CrowdSounds.Murmur, position + 1.6f * Vector3.UnitY, 0.6f, TalkRange);

    /// <summary>Adds the sound of a train, which moves with its engine.</summary>
    public static void AddTrain(Transform engine) => Add(engine, "Train", MakeTrain, engine.Position, 0.5f, TrainRange);

    /// <param name="reach">Distance at which the sound has faded out, in meters.</param>
    /// <param name="interval">Seconds between two plays; 0 to loop.</param>
    static void Add(Transform parent, string name, Func<AudioClip> make, Vector3 position, float volume, float reach, float interval = 0f)
    {
        var source = new SceneObject(name, parent);
        source.Transform.Position = position;
        source.AddComponent<AudioSource>(s =>
        {
            s.Loops = interval == 0f;
            s.Volume = volume;
            s.SpatialBlend = 1f;
            s.MinDistance = reach * 0.12f;
            s.MaxDistance = reach;
            s.FadesEvenly = true;
            s.DopplerLevel = 0f;
        });
        source.AddComponent<LateClip>(c => (c.Path, c.Make, c.PlaysAtOnce) = ("City sounds/" + name, make, interval == 0f));
        if (interval > 0f)
            source.AddComponent<Recurring>(r => r.IntervalSeconds = interval);
    }

    static AudioClip MakeBells()
    {
        var synth = new Synth(15f);
        for (var stroke = 0; stroke < 5; stroke++)
            foreach (var (note, volume) in ((int, float)[])[(55, 0.3f), (67, 0.16f), (70, 0.1f), (74, 0.07f)])
                synth.Tone(1f + stroke * 2.1f, 5f, Synth.Note(note), volume, attack: 0.01f);
        return synth.ToClip("Bells");
    }

    static AudioClip MakeGulls()
    {
        var (synth, random) = (new Synth(23f, loops: true), new Random(5));
        for (var time = 0.6f; time < 21f; time += 1.4f + random.NextSingle() * 4.2f)
        for (var cry = 0; cry < 2 + random.Next(4); cry++)
            synth.Tone(time + cry * 0.34f, 0.3f, 1150f + random.NextSingle() * 240f, 0.12f, Wave.Triangle, attack: 0.04f, bend: 0.72f);
        return synth.ToClip("Gulls");
    }

    static AudioClip MakeWaves()
    {
        var synth = new Synth(19f, loops: true);
        foreach (var (time, volume) in ((float, float)[])[(0f, 0.3f), (4.4f, 0.42f), (9.6f, 0.34f), (14f, 0.4f)])
            synth.Noise(time, 6f, 900f, 240f, volume, attack: 1.8f);
        return synth.ToClip("Waves");
    }

    static AudioClip MakeHum()
    {
        var synth = new Synth(8f, loops: true);
        foreach (var (hertz, volume) in ((float, float)[])[(50f, 0.3f), (100f, 0.16f), (149f, 0.07f)])
            synth.Tone(0f, 12f, hertz, volume, attack: 1f);
        for (var beat = 0; beat < 8; beat++)
            synth.Noise(beat, 0.3f, 700f, 200f, 0.1f);
        return synth.ToClip("Hum");
    }

    /// <summary>Creates the sound of the wheels crossing the rail joints, and of the engine in front.</summary>
    static AudioClip MakeTrain()
    {
        var synth = new Synth(7.2f, loops: true);
        synth.Tone(0f, 9f, 43f, 0.26f, attack: 0.6f);
        synth.Noise(0f, 9f, 260f, 220f, 0.2f, attack: 0.6f);
        for (var joint = 0; joint < 6; joint++)
            foreach (var wheel in (float[])[0f, 0.14f, 0.5f, 0.64f])
                synth.Noise(joint * 1.2f + wheel, 0.09f, 1500f, 380f, 0.22f);
        return synth.ToClip("Train");
    }

    static AudioClip MakeWind()
    {
        var synth = new Synth(21f, loops: true);
        foreach (var (time, high) in ((float, float)[])[(0f, 420f), (5f, 620f), (9f, 500f), (15f, 700f)])
            synth.Noise(time, 9f, high, 180f, 0.3f, attack: 3f);
        return synth.ToClip("Wind");
    }
}
