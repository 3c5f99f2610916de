namespace ZarnEngine;

/// <summary>
/// Renders one voice and keeps track of its position in the clip. The volume changes gradually over a block, which avoids clicks. Runs on
/// the device's thread: no allocations, locks or exceptions.
/// </summary>
sealed class VoicePlayer(int echoLine)
{
    /// <summary>2048 samples, about 43 ms. A power of two, so that a mask can wrap the index.</summary>
    readonly float[] chorusLine = new float[2048];

    Voice voice;

    /// <summary>Samples being played.</summary>
    float[] clip = [];

    /// <summary>Samples that follow when the current ones have ended.</summary>
    float[]? next;

    double frame;
    double rate;

    /// <summary>Added to the rate during this block to get back in phase.</summary>
    double correction;

    float left;
    float right;
    ToneFilter lowPass;
    ToneFilter highPass;

    /// <summary>Whether the low-pass filter was on in the last block.</summary>
    bool isLowPassOn;

    /// <summary>Whether the high-pass filter was on in the last block.</summary>
    bool isHighPassOn;

    int chorusWrite;
    int echoWrite;
    float chorusPhase;
    bool isEnding;

    /// <summary>0 if the voice has no beat or is fading out.</summary>
    public int Beat => isEnding ? 0 : voice.Beat;

    /// <summary>Whether the voice starts with this block.</summary>
    public bool IsNew { get; private set; }

    public bool HasPosition => voice.Echoes;

    double FramesPerCycle => (double)voice.Samples.Length / voice.Channels / voice.Cycles;

    /// <summary>
    /// Sets how the voice sounds from this block on. A different sound has to wait for one block, in which the old one fades out.
    /// </summary>
    public void SetVoice(in Voice wanted)
    {
        IsNew = false;
        correction = 0;
        isEnding = wanted.Id != voice.Id && voice.Id != 0 && left + right > 1e-4f;
        if (isEnding)
            return;
        IsNew = wanted.Id != voice.Id && wanted.Id != 0;
        voice = wanted;
        // The game may switch to the next clip a little before or after the device does. The device always plays the current clip to its
        // end.
        if (!IsNew && voice.Next == clip)
            next = null;
        else if (IsNew || next is null || voice.Samples != next)
        {
            clip = voice.Samples;
            next = voice.Next;
        }
        if (!IsNew)
            return;
        frame = voice.StartFrame;
        rate = voice.Rate;
        left = right = 0f;
        lowPass = highPass = default;
        isLowPassOn = isHighPassOn = false;
        Array.Clear(chorusLine);
        if (voice.EchoLines is { } lines)
            Array.Clear(lines[echoLine]);
    }

    /// <summary>
    /// Adopts the leader's phase. A voice that is already playing approaches it gradually, changing its speed by at most 1%.
    /// </summary>
    public void Follow(VoicePlayer leader, int frames)
    {
        var cycle = leader.frame / leader.FramesPerCycle;
        if (IsNew)
        {
            frame = cycle % voice.Cycles * FramesPerCycle;
            rate = leader.rate / leader.FramesPerCycle * FramesPerCycle;
            return;
        }
        var behind = cycle - frame / FramesPerCycle;
        behind -= Math.Round(behind);
        correction = Math.Clamp(behind * FramesPerCycle / Math.Max(frames, 1), -0.01 * rate, 0.01 * rate);
    }

    /// <param name="room">Receives the sounds that echo; empty if there is no reverb.</param>
    public void Render(Span<float> stereo, Span<float> room)
    {
        if (voice.Id == 0)
            return;
        if (isEnding)
        {
            Render(stereo, room, 0f, 0f);
            voice = default;
            isEnding = false;
        }
        else
            Render(stereo, room, voice.Left, voice.Right);
    }

    void Render(Span<float> stereo, Span<float> room, float toLeft, float toRight)
    {
        var frames = clip.Length / voice.Channels;
        var count = stereo.Length / 2;
        if (frames == 0 || count == 0)
            return;
        var (stepLeft, stepRight) = ((toLeft - left) / count, (toRight - right) / count);
        var stepRate = (voice.Rate - rate) / count;
        var echoes = voice.Echoes && !room.IsEmpty;
        var first = clip[(int)frame % frames * voice.Channels];
        Prepare(ref lowPass, ref isLowPassOn, voice.LowPass, isHigh: false, first);
        Prepare(ref highPass, ref isHighPassOn, voice.HighPass, isHigh: true, first);

        for (var i = 0; i < count; i++)
        {
            if (frame >= frames)
            {
                if (next is not null)
                {
                    frame -= frames;
                    clip = next;
                    next = null;
                    frames = clip.Length / voice.Channels;
                }
                else if (voice.Loops)
                    frame %= frames;
                else
                {
                    left = right = 0f;
                    return;
                }
            }
            var at = (int)frame;
            var part = (float)(frame - at);
            var isInside = at + 1 < frames;
            var then = isInside ? clip : next ?? clip;
            int after;
            if (isInside)
                after = at + 1;
            else
                after = next is not null || voice.Loops ? 0 : at;
            float a;
            float b;
            if (voice.Channels == 1)
                a = b = clip[at] + (then[after] - clip[at]) * part;
            else
            {
                a = clip[at * 2] + (then[after * 2] - clip[at * 2]) * part;
                b = clip[at * 2 + 1] + (then[after * 2 + 1] - clip[at * 2 + 1]) * part;
            }
            frame += rate + correction;
            rate += stepRate;

            if (voice.LowPass > 0f || voice.HighPass > 0f || voice.Distortion > 0f || voice.ChorusMix > 0f || voice.EchoLines is not null)
                a = b = ApplyFilters((a + b) * 0.5f);
            left += stepLeft;
            right += stepRight;
            stereo[i * 2] += a * left;
            stereo[i * 2 + 1] += b * right;
            if (echoes)
                room[i] += (a * left + b * right) * 0.5f;
        }
    }

    void Prepare(ref ToneFilter filter, ref bool isOn, float cutoff, bool isHigh, float first)
    {
        var wasOn = isOn;
        isOn = cutoff > 0f;
        if (!isOn)
            return;
        filter.Set(cutoff, isHigh, isHigh ? 1f : voice.Resonance);
        if (!wasOn)
            filter.Begin(first);
    }

    float ApplyFilters(float x)
    {
        if (voice.Distortion > 0f)
        {
            var drive = 1f + voice.Distortion * 20f;
            x = x * drive / (1f + MathF.Abs(x) * drive) * (1f + voice.Distortion * 0.3f);
        }
        if (voice.ChorusMix > 0f)
        {
            chorusLine[chorusWrite] = x;
            chorusPhase += MathF.Tau * voice.ChorusRate / SoundMixer.SampleRate;
            if (chorusPhase > MathF.Tau)
                chorusPhase -= MathF.Tau;
            var behind = 700f + 500f * Math.Clamp(voice.ChorusDepth, 0f, 1f) * MathF.Sin(chorusPhase);
            var whole = (int)behind;
            var (near, far) = (chorusLine[chorusWrite - whole & 2047], chorusLine[chorusWrite - whole - 1 & 2047]);
            x = x * (1f - voice.ChorusMix * 0.5f) + (near + (far - near) * (behind - whole)) * voice.ChorusMix;
            chorusWrite = chorusWrite + 1 & 2047;
        }
        if (voice.EchoLines is { } lines)
        {
            const int wrap = EchoFilter.LineLength - 1;
            var line = lines[echoLine];
            x += line[echoWrite - voice.EchoDelay & wrap] * voice.EchoDecay;
            line[echoWrite] = x;
            echoWrite = echoWrite + 1 & wrap;
        }
        if (voice.LowPass > 0f)
            x = lowPass.Run(x);
        if (voice.HighPass > 0f)
            x = highPass.Run(x);
        return x;
    }
}
