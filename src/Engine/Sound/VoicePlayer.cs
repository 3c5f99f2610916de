namespace ZarnEngine;

/// <summary>
/// Turns one voice into samples and remembers where it is. Loudness glides from block to block, so that nothing clicks.
/// Works on the device's thread: no allocation, no lock, no exception.
/// </summary>
sealed class VoicePlayer(int echoLine)
{
    /// <summary>2048 samples, about 43 ms: a power of two, so that the index wraps by a mask.</summary>
    readonly float[] chorusLine = new float[2048];

    Voice voice;

    /// <summary>What sounds now, and after it.</summary>
    float[] clip = [];
    float[]? next;
    double frame,
        rate;

    /// <summary>Added to the rate over this block to come back into step.</summary>
    double correction;
    float left,
        right;
    ToneFilter lowPass,
        highPass;

    /// <summary>They worked in the last block.</summary>
    bool isLowPassOn,
        isHighPassOn;
    int chorusWrite,
        echoWrite;
    float chorusPhase;
    bool isEnding;

    /// <summary>0 without one, and for what ends.</summary>
    public int Beat => isEnding ? 0 : voice.Beat;

    /// <summary>Begins with this block.</summary>
    public bool IsNew { get; private set; }

    public bool HasPlace => voice.Echoes;

    double FramesPerCycle => (double)voice.Samples.Length / voice.Channels / voice.Cycles;

    /// <summary>What it shall sound like from this block on. What ends fades out first; what follows it waits for a block.</summary>
    public void Take(in Voice wanted)
    {
        (IsNew, correction) = (false, 0);
        isEnding = wanted.Id != voice.Id && voice.Id != 0 && left + right > 1e-4f;
        if (isEnding)
            return;
        IsNew = wanted.Id != voice.Id && wanted.Id != 0;
        voice = wanted;
        // The game goes over to the next clip a little earlier or later than the device: either ends what it has begun.
        if (!IsNew && voice.Next == clip)
            next = null;
        else if (IsNew || next is null || voice.Samples != next)
            (clip, next) = (voice.Samples, voice.Next);
        if (!IsNew)
            return;
        (frame, rate) = (voice.StartFrame, voice.Rate);
        left = right = 0f;
        lowPass = highPass = default;
        isLowPassOn = isHighPassOn = false;
        Array.Clear(chorusLine);
        if (voice.EchoLines is { } lines)
            Array.Clear(lines[echoLine]);
    }

    /// <summary>Takes its place from the leader, or comes back to it by at most a hundredth of its speed.</summary>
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

    /// <param name="room">Gets what echoes; empty where nothing does.</param>
    public void Render(Span<float> stereo, Span<float> room)
    {
        if (voice.Id == 0)
            return;
        if (isEnding)
        {
            Render(stereo, room, 0f, 0f);
            (voice, isEnding) = (default, false);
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
                    (clip, next) = (next, null);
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
            var after =
                isInside ? at + 1
                : next is not null || voice.Loops ? 0
                : at;
            float a,
                b;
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
                a = b = Colour((a + b) * 0.5f);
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

    float Colour(float x)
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
