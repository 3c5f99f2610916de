namespace ZarnWorld;

/// <summary>Mixes instruments at their positions from left to right, and adds the reverb of a room.</summary>
sealed class Studio(int length)
{
    /// <summary>Sample rate, in Hz. The music contains nothing above 12 kHz.</summary>
    public const int Rate = 24000;

    /// <summary>Lengths of the delay lines, in samples. They have no common factors, so that no single tone resonates.</summary>
    static readonly int[] echoes = [887, 1031, 1193, 1361];

    /// <summary>Share of an echo that remains after each pass.</summary>
    const float Feedback = 0.8f;

    /// <summary>Damping of the high frequencies in each pass, 0 to 1.</summary>
    const float Damping = 0.45f;

    readonly float[] left = new float[length];
    readonly float[] right = new float[length];
    readonly float[] room = new float[length];

    /// <param name="side">Position from −1, left, to 1, right.</param>
    /// <param name="reverb">Share of the sound that gets reverb.</param>
    /// <param name="wave">Returns the sample at a time in seconds.</param>
    public void Record(int start, float seconds, float side, float reverb, Func<float, float> wave)
    {
        var (toLeft, toRight) = (MathF.Sqrt(0.5f - 0.5f * side), MathF.Sqrt(0.5f + 0.5f * side));
        var end = Math.Min(start + (int)(seconds * Rate), length);
        for (var i = start; i < end; i++)
        {
            var sample = wave((float)(i - start) / Rate);
            left[i] += sample * toLeft;
            right[i] += sample * toRight;
            room[i] += sample * reverb;
        }
    }

    /// <summary>Returns the interleaved samples of both channels.</summary>
    public float[] Mix(int from)
    {
        AddReverb();
        var both = new float[2 * (length - from)];
        for (var i = from; i < length; i++)
            (both[2 * (i - from)], both[2 * (i - from) + 1]) = (left[i], right[i]);
        return both;
    }

    /// <summary>Adds reverb: four delay lines that feed each other, two for each ear.</summary>
    void AddReverb()
    {
        var lines = echoes.Select(static echo => new float[echo]).ToArray();
        Span<float> heard = stackalloc float[echoes.Length];
        Span<float> dulled = stackalloc float[echoes.Length];
        for (var i = 0; i < length; i++)
        {
            var sum = 0f;
            for (var line = 0; line < lines.Length; line++)
            {
                dulled[line] += (lines[line][i % echoes[line]] - dulled[line]) * (1f - Damping);
                sum += heard[line] = dulled[line] * Feedback;
            }
            for (var line = 0; line < lines.Length; line++)
                lines[line][i % echoes[line]] = room[i] + heard[line] - sum * 0.5f;
            left[i] += heard[0] - heard[2];
            right[i] += heard[1] - heard[3];
        }
    }
}
