namespace ZarnEngine;

/// <summary>
/// The reverb of a room: eight delay lines of different lengths that feed each other and lose high frequencies on every pass. Runs on the
/// sound device's thread, or on the game's for a recording.
/// </summary>
sealed class Reverb
{
    const int LineLength = 4096;

    /// <summary>How much each pass dampens the high frequencies: from 0 (not at all) to 1 (completely).</summary>
    const float Damping = 0.25f;

    /// <summary>Level below which an echo has ended.</summary>
    const float Silence = 1e-5f;

    /// <summary>Delays in samples, 25 to 55 ms. They have no common factors, so that no single tone rings.</summary>
    static readonly int[] lengths = [1201, 1427, 1559, 1741, 1949, 2131, 2381, 2647];

    readonly float[][] lines = [.. lengths.Select(static _ => new float[LineLength])];
    readonly float[] gains = new float[lengths.Length];
    readonly float[] damped = new float[lengths.Length];
    float[] heard = new float[LineLength];
    float seconds;
    float level;
    float loudest;
    int write;

    /// <summary>Returns the buffer to which sounds in the room are added; empty while there is no reverb.</summary>
    public Span<float> GetInput(int frames, float wantedLevel)
    {
        if (wantedLevel <= 0f && level <= 0f && loudest < Silence)
            return default;
        if (heard.Length < frames)
            heard = new float[frames];
        var input = heard.AsSpan(0, frames);
        input.Clear();
        return input;
    }

    /// <summary>Adds the reverb to the stereo sound. The level changes gradually over the block.</summary>
    public void Render(Span<float> stereo, float wantedLevel, float wantedSeconds)
    {
        if (wantedLevel > 0f && wantedSeconds != seconds)
            SetDecay(wantedSeconds);
        var frames = stereo.Length / 2;
        var step = (wantedLevel - level) / Math.Max(frames, 1);
        Span<float> outcome = stackalloc float[lengths.Length];
        loudest = 0f;
        for (var i = 0; i < frames; i++, write = write + 1 & LineLength - 1)
        {
            var sum = 0f;
            for (var line = 0; line < lengths.Length; line++)
            {
                damped[line] += (lines[line][write - lengths[line] & LineLength - 1] - damped[line]) * (1f - Damping);
                sum += outcome[line] = damped[line] * gains[line];
            }
            var input = heard[i] * level + sum * (-2f / lengths.Length);
            for (var line = 0; line < lengths.Length; line++)
                lines[line][write] = outcome[line] + input;
            var (left, right) = (outcome[0] - outcome[2] + outcome[4] - outcome[6], outcome[1] - outcome[3] + outcome[5] - outcome[7]);
            stereo[i * 2] += left * 0.5f;
            stereo[i * 2 + 1] += right * 0.5f;
            loudest = MathF.Max(loudest, MathF.Max(MathF.Abs(left), MathF.Abs(right)));
            level += step;
        }
        level = wantedLevel;
    }

    void SetDecay(float newSeconds)
    {
        seconds = newSeconds;
        for (var line = 0; line < lengths.Length; line++)
            gains[line] = MathF.Pow(10f, -3f * lengths[line] / (SoundMixer.SampleRate * MathF.Max(newSeconds, 0.05f)));
    }
}
