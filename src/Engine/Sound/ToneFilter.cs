namespace ZarnEngine;

/// <summary>A second-order low- or high-pass filter for one channel.</summary>
struct ToneFilter
{
    float b0;
    float b1;
    float b2;
    float a1;
    float a2;
    float x1;
    float x2;
    float y1;
    float y2;
    float cutoff;
    float resonance;
    bool isHighPass;

    public void Set(float newCutoff, bool highPass, float newResonance = 1f)
    {
        if (newCutoff == cutoff && highPass == isHighPass && newResonance == resonance)
            return;
        cutoff = newCutoff;
        isHighPass = highPass;
        resonance = newResonance;
        var w = MathF.Tau * Math.Clamp(newCutoff, 10f, SoundMixer.SampleRate * 0.45f) / SoundMixer.SampleRate;
        var (sin, cos) = MathF.SinCos(w);
        var alpha = sin / (1.41421356f * MathF.Max(resonance, 0.1f));
        var scale = 1f / (1f + alpha);
        var edge = highPass ? 1f + cos : 1f - cos;
        b0 = b2 = edge * 0.5f * scale;
        b1 = (highPass ? -edge : edge) * scale;
        a1 = -2f * cos * scale;
        a2 = (1f - alpha) * scale;
    }

    /// <summary>Starts as if the input had been <paramref name="x"/> for a long time. This avoids a click.</summary>
    public void Begin(float x) => (x1, x2, y1, y2) = isHighPass ? (x, x, 0f, 0f) : (x, x, x, x);

    public float Run(float x)
    {
        var y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
        x2 = x1;
        x1 = x;
        y2 = y1;
        y1 = y;
        return y;
    }
}
