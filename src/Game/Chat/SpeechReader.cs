namespace ZarnStudios;

/// <summary>Reads messages aloud, one after another, with the volume and the effect of their author.</summary>
public sealed class SpeechReader : Component
{
    /// <summary>Maximum number of waiting messages. If there are more, the oldest are skipped.</summary>
    const int MostWaiting = 4;

    [Authored]
    public ChatVoice Voice = null!;

    [Runtime]
    readonly Queue<(ChatParticipant Speaker, string Text)> waiting = new();

    [Runtime]
    ChatParticipant? speaker;

    /// <summary>Changes whenever a text is started or stopped. Speech that was generated for an earlier one is discarded.</summary>
    [Runtime]
    int turn;

    [Runtime]
    bool isMaking;

    protected override void OnDisabled() => Stop();

    public void Read(ChannelMessage message)
    {
        if (message.Text is not { } text || SpeakerOf(message) is not { IsMuted: false } one)
            return;
        if (waiting.Count == MostWaiting)
            waiting.Dequeue();
        // Messages sent as speech need no introduction.
        waiting.Enqueue((one, message.IsSpeech ? text : new Phrase("{0} said, {1}", message.SenderName, text).ToString()));
    }

    public void Stop()
    {
        waiting.Clear();
        turn = turn + 1;
        isMaking = false;
        if (Voice)
            Voice.Source.Stop();
        if (speaker is { } one)
            one.IsSpeaking = false;
        speaker = null;
    }

    /// <summary>The author may not be in the list of participants yet.</summary>
    static ChatParticipant SpeakerOf(ChannelMessage message) =>
        Game.Current.Outside.VoiceChat!.ActiveChannels.GetValueOrDefault(message.Channel)?.Find(one => one.Id == message.SenderId)
        ?? new(message.Channel, message.SenderId, message.SenderName, message.IsOwn);

    protected override void OnFrame()
    {
        if (isMaking)
            return;
        if (speaker is { } one)
        {
            Adjust(one);
            if (Voice.Source.IsPlaying)
                return;
            one.IsSpeaking = false;
            speaker = null;
        }
        if (waiting.TryDequeue(out var next))
            Speak(next.Speaker, next.Text);
    }

    async void Speak(ChatParticipant one, string text)
    {
        isMaking = true;
        var own = ++turn;
        var clip = await Game.Current.Outside.Speech.Speak(text, Localization.CurrentCode);
        if (IsDestroyed || own != turn)
            return;
        isMaking = false;
        if (clip is null)
            return;
        speaker = one;
        one.IsSpeaking = true;
        Voice.Source.Clip = clip;
        Adjust(one);
        Voice.Source.Play();
    }

    void Adjust(ChatParticipant one)
    {
        Voice.Source.IsMuted = one.IsMuted;
        Voice.Loudness = MathF.Pow(10f, one.LocalVolume / 20f);
        Voice.Effect = AudioTapsManager.Instance!.HeardOn(one);
    }
}
