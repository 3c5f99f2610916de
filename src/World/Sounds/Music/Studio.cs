namespace ZarnWorld;

/// <summary>Takes up players at their places from left to right, and the room around them.</summary>
sealed class Studio(int length)
{
    /// <summary>Nothing in the music lies above 12 kHz.</summary>
    public const int Rate = 24000;

    /// <summary>Samples of the room's echoes: without common factors, so that no tone rings alone.</summary>
    static readonly int[] echoes = [887, 1031, 1193, 1361];

    /// <summary>What is left of an echo after one way, and of its high tones.</summary>
    const float Keeps = 0.8f,
        Dulls = 0.45f;

    readonly float[] left = new float[length],
        right = new float[length],
        room = new float[length];

    /// <param name="side">From -1, left, to 1.</param>
    /// <param name="far">Share that only the room answers.</param>
    /// <param name="wave">Gives a sample for each moment, in seconds.</param>
    public void Take(int start, float seconds, float side, float far, Func<float, float> wave)
    {
        var (toLeft, toRight) = (MathF.Sqrt(0.5f - 0.5f * side), MathF.Sqrt(0.5f + 0.5f * side));
        var end = Math.Min(start + (int)(seconds * Rate), length);
        for (var i = start; i < end; i++)
        {
            var sample = wave((float)(i - start) / Rate);
            left[i] += sample * toLeft;
            right[i] += sample * toRight;
            room[i] += sample * far;
        }
    }

    /// <summary>Left and right taking turns.</summary>
    public float[] Mix(int from)
    {
        Ring();
        var both = new float[2 * (length - from)];
        for (var i = from; i < length; i++)
            (both[2 * (i - from)], both[2 * (i - from) + 1]) = (left[i], right[i]);
        return both;
    }

    /// <summary>Four delays that feed each other, two for each ear.</summary>
    void Ring()
    {
        var lines = echoes.Select(static echo => new float[echo]).ToArray();
        Span<float> heard = stackalloc float[echoes.Length],
            dulled = stackalloc float[echoes.Length];
        for (var i = 0; i < length; i++)
        {
            var sum = 0f;
            for (var line = 0; line < lines.Length; line++)
            {
                dulled[line] += (lines[line][i % echoes[line]] - dulled[line]) * (1f - Dulls);
                sum += heard[line] = dulled[line] * Keeps;
            }
            for (var line = 0; line < lines.Length; line++)
                lines[line][i % echoes[line]] = room[i] + heard[line] - sum * 0.5f;
            left[i] += heard[0] - heard[2];
            right[i] += heard[1] - heard[3];
        }
    }
}
