namespace WorldTests;

/// <summary>Checks the rules of harmony automatically, because nobody listens to the music after every change.</summary>
public sealed class MusicTests
{
    public static TheoryData<string, Piece> Pieces => new() { { "garage", GameMusic.Garage }, { "results", GameMusic.Results } };

    [Theory, MemberData(nameof(Pieces), DisableDiscoveryEnumeration = true)]
    public void Tunes_fit_their_chords_and_voices_move_by_small_steps(string name, Piece piece)
    {
        const int eighthsPerStrongBeat = 4; // Eighth notes between strong beats.
        const int maxStep = 4; // In semitones.
        const string scale = "C D EF G A B";
        foreach (var (number, phrase) in piece.Phrases.Index())
        {
            Assert.Equal(Phrase.Bars, phrase.Harmony.Length);
            foreach (var note in phrase.Notes)
            {
                var position = $"{name}, phrase {number + 1}, bar {note.At / Phrase.Eighths + 1}: {note.Number}";
                Assert.True(scale[note.Number % Note.Octave] != ' ', position);
                for (
                    var beat = (note.At + eighthsPerStrongBeat - 1) / eighthsPerStrongBeat * eighthsPerStrongBeat;
                    beat < note.At + note.Length;
                    beat += eighthsPerStrongBeat
                )
                    Assert.True(beat < Phrase.Bars * Phrase.Eighths && phrase.Harmony[beat / Phrase.Eighths].Has(note.Number), position);
            }
        }
        // The music loops, so the first bar follows the last.
        foreach (var (bar, voices) in piece.Voicings.Index())
            Assert.All(voices.Zip(piece.Voicings[(bar + 1) % piece.Voicings.Count]), step =>
                Assert.InRange(step.Second - step.First, -maxStep, maxStep)
            );
    }

    [Theory, InlineData(false, "Garage 1"), InlineData(true, "Garage 0")]
    public void Interrupted_music_resumes_its_phrase_or_starts_over(bool startsOver, string expected)
    {
        using var test = new TestGame();
        var holder = new SceneObject("Music");
        var source = holder.AddComponent<AudioSource>();
        holder.AddComponent<MusicPlayer>(m => (m.Piece, m.StartsOver, m.PlaysAtOnce) = (GameMusic.Garage, startsOver, true));
        Play(30f);
        Assert.Equal("Garage 1", source.Clip!.Name);
        source.Stop();
        Play(1f);
        source.Play();
        Play(1f);
        Assert.Equal(expected, source.Clip!.Name);

        void Play(float seconds)
        {
            for (; seconds > 0f; seconds -= 0.1f)
                test.Game.Frame(0.1f);
        }
    }

    [Fact]
    public void Phrases_are_connected_and_each_repetition_varies()
    {
        var band = new Band(GameMusic.Results, beatsPerMinute: 104f);
        var (first, second, again) = (band.Play(0), band.Play(1), band.Play(GameMusic.Results.Phrases.Count));
        // Notes that ring on across the join must continue smoothly: a jump would click.
        float[] join = [.. first[^200..], .. second[..200]];
        Assert.InRange(BendAt(200), 0f, 1.5f * Enumerable.Range(4, 190).Max(BendAt));
        Assert.True(first.Zip(again).Count(static pair => pair.First == pair.Second) < first.Length / 100);

        float BendAt(int i) => MathF.Abs(join[i] - 2f * join[i - 2] + join[i - 4]);
    }
}
