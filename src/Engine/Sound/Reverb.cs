namespace ZarnEngine;

/// <summary>
/// The echo of a room: eight delays of different length that feed each other, duller with each round. Works on the device's
/// thread.
/// </summary>
sealed class Reverb
{
    const int Room = 4096;

    /// <summary>Share of the high tones that a wall swallows.</summary>
    const float Damping = 0.25f;

    /// <summary>Below it an echo is over.</summary>
    const float Silence = 1e-5f;

    /// <summary>Samples, 25 to 55 ms: without common factors, so that no tone rings alone.</summary>
    static readonly int[] lengths = [1201, 1427, 1559, 1741, 1949, 2131, 2381, 2647];

    readonly float[][] lines = [.. lengths.Select(static _ => new float[Room])];
    readonly float[] gains = new float[lengths.Length],
        dulled = new float[lengths.Length];
    float[] heard = new float[Room];
    float seconds,
        level,
        loudest;
    int write;

    /// <summary>What sounds in the room is added here; nothing while it doesn't echo.</summary>
    public Span<float> Listen(int frames, float wantedLevel)
    {
        if (wantedLevel <= 0f && level <= 0f && loudest < Silence)
            return default;
        if (heard.Length < frames)
            heard = new float[frames];
        var input = heard.AsSpan(0, frames);
        input.Clear();
        return input;
    }

    /// <summary>Adds the echo to the stereo sound. The level glides from block to block.</summary>
    public void Answer(Span<float> stereo, float wantedLevel, float wantedSeconds)
    {
        if (wantedLevel > 0f && wantedSeconds != seconds)
            Last(wantedSeconds);
        var frames = stereo.Length / 2;
        var step = (wantedLevel - level) / Math.Max(frames, 1);
        Span<float> outcome = stackalloc float[lengths.Length];
        loudest = 0f;
        for (var i = 0; i < frames; i++, write = write + 1 & Room - 1)
        {
            var sum = 0f;
            for (var line = 0; line < lengths.Length; line++)
            {
                dulled[line] += (lines[line][write - lengths[line] & Room - 1] - dulled[line]) * (1f - Damping);
                sum += outcome[line] = dulled[line] * gains[line];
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

    void Last(float newSeconds)
    {
        seconds = newSeconds;
        for (var line = 0; line < lengths.Length; line++)
            gains[line] = MathF.Pow(10f, -3f * lengths[line] / (SoundMixer.SampleRate * MathF.Max(newSeconds, 0.05f)));
    }
}
