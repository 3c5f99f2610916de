namespace WorldTests;

/// <summary>Checks the rules of harmony automatically, because nobody listens to the music after every change.</summary>
public sealed class MusicTests
{
    public static TheoryData<string, Piece> Pieces => new() { { "garage", GameMusic.Garage }, { "results", GameMusic.Results } };

    [Theory, MemberData(nameof(Pieces), DisableDiscoveryEnumeration = true)]
    public void Tunes_fit_their_chords_and_voices_move_by_small_steps(string name, Piece piece)
    {
        const int beats = 4; // Eighth notes between strong beats.
        const int widest = 4; // In semitones.
        const string scale = "C D EF G A B";
        foreach (var (number, phrase) in piece.Phrases.Index())
        {
            Assert.Equal(Phrase.Bars, phrase.Harmony.Length);
            foreach (var note in phrase.Notes)
            {
                var where = $"{name}, phrase {number + 1}, bar {note.At / Phrase.Eighths + 1}: {note.Number}";
                Assert.True(scale[note.Number % Note.Octave] != ' ', where);
                for (var beat = (note.At + beats - 1) / beats * beats; beat < note.At + note.Length; beat += beats)
                    Assert.True(beat < Phrase.Bars * Phrase.Eighths && phrase.Harmony[beat / Phrase.Eighths].Has(note.Number), where);
            }
        }
        // The music loops, so the first bar follows the last.
        foreach (var (bar, voices) in piece.Voicings.Index())
            Assert.All(voices.Zip(piece.Voicings[(bar + 1) % piece.Voicings.Count]), step =>
                Assert.InRange(step.Second - step.First, -widest, widest)
            );
    }

    [Theory, InlineData(false, "Garage 1"), InlineData(true, "Garage 0")]
    public void Music_that_was_broken_off_goes_on_with_its_phrase_or_starts_over(bool startsOver, string expected)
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
    public void One_phrase_leads_into_the_next_and_no_round_is_like_the_last()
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
