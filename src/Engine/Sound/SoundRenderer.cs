namespace ZarnEngine;

/// <summary>Mixes a set of voices into stereo. The device and a recording have one renderer each.</summary>
sealed class SoundRenderer
{
    readonly VoicePlayer[] players = new VoicePlayer[VoiceSet.Size];
    readonly Reverb reverb = new();
    ToneFilter left;
    ToneFilter right;

    /// <summary>Whether the listener's low-pass filter was on in the last block.</summary>
    bool isDull;

    /// <param name="echoLine">Index of this renderer's delay line in <see cref="Voice.EchoLines"/>.</param>
    public SoundRenderer(int echoLine = 0)
    {
        for (var i = 0; i < players.Length; i++)
            players[i] = new VoicePlayer(echoLine);
    }

    public void Mix(VoiceSet set, Span<float> stereo)
    {
        stereo.Clear();
        for (var i = 0; i < players.Length; i++)
            players[i].SetVoice(set.Voices[i]);
        KeepStep(stereo.Length / 2);
        var room = reverb.GetInput(stereo.Length / 2, set.Echo);
        foreach (var player in players)
            if (player.HasPosition)
                player.Render(stereo, room);
        if (!room.IsEmpty)
            reverb.Render(stereo, set.Echo, set.EchoSeconds);
        if (set.LowPass > 0f)
        {
            left.Set(set.LowPass, highPass: false);
            right.Set(set.LowPass, highPass: false);
            if (!isDull && stereo.Length > 1)
            {
                left.Begin(stereo[0]);
                right.Begin(stereo[1]);
            }
            for (var i = 0; i < stereo.Length; i += 2)
                (stereo[i], stereo[i + 1]) = (left.Run(stereo[i]), right.Run(stereo[i + 1]));
        }
        isDull = set.LowPass > 0f;
        // Music and interface sounds don't come from the world, so the listener's low-pass filter doesn't muffle them.
        foreach (var player in players)
            if (!player.HasPosition)
                player.Render(stereo, default);
        foreach (ref var sample in stereo)
            sample = Limit(sample);
    }

    /// <summary>Keeps voices with the same beat in phase. Otherwise similar tones would cancel each other out.</summary>
    void KeepStep(int frames)
    {
        for (var i = 0; i < players.Length; i++)
        {
            if (players[i].Beat == 0)
                continue;
            var leader = LeaderOf(players[i].Beat);
            if (leader != players[i])
                players[i].Follow(leader, frames);
        }
    }

    VoicePlayer LeaderOf(int beat)
    {
        VoicePlayer? first = null;
        foreach (var player in players)
        {
            if (player.Beat != beat)
                continue;
            if (!player.IsNew)
                return player;
            first ??= player;
        }
        return first!;
    }

    /// <summary>Soft limiter: linear up to 0.7, then compressed to stay below 1.</summary>
    static float Limit(float x)
    {
        var loud = MathF.Abs(x);
        if (loud <= 0.7f)
            return x;
        var over = loud - 0.7f;
        return MathF.CopySign(0.7f + 0.3f * over / (over + 0.3f), x);
    }
}
