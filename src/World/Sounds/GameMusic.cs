namespace ZarnWorld;

/// <summary>Music that loops: chords over a bass line and a beat, from a few numbers.</summary>
public static class GameMusic
{
    /// <summary>Root notes and whether the chord is minor, two bars each.</summary>
    static readonly (int Root, bool IsMinor)[] Garage = [(45, true), (41, false), (48, false), (43, false)];
    static readonly (int Root, bool IsMinor)[] Result = [(48, false), (43, false), (45, true), (41, false)];

    /// <summary>Calm and a little dark, for the garage.</summary>
    public static AudioClip Menu() => Make("Menu music", Garage, beatsPerMinute: 92f, beat: 0.6f);
    public static AudioClip RaceFinished() => Make("Result music", Result, beatsPerMinute: 112f, beat: 1f);

    static AudioClip Make(string name, (int Root, bool IsMinor)[] chords, float beatsPerMinute, float beat)
    {
        const int beatsPerChord = 8;
        var step = 60f / beatsPerMinute;
        var synth = new Synth(chords.Length * beatsPerChord * step, loops: true);
        for (var i = 0; i < chords.Length; i++)
        {
            var (root, isMinor) = chords[i];
            var start = i * beatsPerChord * step;
            int[] chord = [root + 12, root + 12 + (isMinor ? 3 : 4), root + 19, root + 24];
            foreach (var note in chord)
                synth.Tone(start, beatsPerChord * step * 1.3f, Synth.Note(note), 0.09f, Wave.Triangle, attack: 0.6f);

            for (var half = 0; half < beatsPerChord * 2; half++)
            {
                var time = start + half * step / 2f;
                if (half % 8 is 0 or 3 or 6) synth.Tone(time, step * 1.1f, Synth.Note(root - 12), 0.3f, Wave.Saw, attack: 0.01f);
                if (half % 4 == 0) synth.Tone(time, 0.22f, 110f, 0.55f * beat, bend: 0.35f);
                if (half % 8 == 4) synth.Noise(time, 0.18f, 5000f, 2000f, 0.35f * beat);
                synth.Noise(time, 0.04f, 12000f, 9000f, half % 2 == 0 ? 0.05f : 0.1f);
                if (half % 4 is 1 or 2)
                    synth.Tone(time, step * 1.5f, Synth.Note(chord[(half * 5 + i) % chord.Length] + 12), 0.06f, attack: 0.01f);
            }
        }
        return synth.ToClip(name);
    }
}
