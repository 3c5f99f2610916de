namespace ZarnStudios;

/// <summary>Reads messages aloud, one after another, with the volume and the effect of their author.</summary>
public sealed class SpeechReader : Component
{
    /// <summary>Maximum number of waiting messages. If there are more, the oldest are skipped.</summary>
    const int MaxWaiting = 4;

    [Authored]
    public ChatVoice Voice = null!;

    [Runtime]
    readonly Queue<(ChatParticipant Speaker, string Text)> waiting = new();

    [Runtime]
    ChatParticipant? speaker;

    /// <summary>Changes whenever the reader starts or stops reading a text. Speech generated for an earlier text is discarded.</summary>
    [Runtime]
    int generation;

    [Runtime]
    bool isGenerating;

    protected override void OnDisabled() => Stop();

    public void Read(ChannelMessage message)
    {
        if (message.Text is not { } text || SpeakerOf(message) is not { IsMuted: false } participant)
            return;
        if (waiting.Count == MaxWaiting)
            waiting.Dequeue();
        // Messages sent as speech need no introduction.
        waiting.Enqueue((participant, message.IsSpeech ? text : new Phrase("{0} said, {1}", message.SenderName, text).ToString()));
    }

    public void Stop()
    {
        waiting.Clear();
        generation++;
        isGenerating = false;
        if (Voice)
            Voice.Source.Stop();
        if (speaker is { } participant)
            participant.IsSpeaking = false;
        speaker = null;
    }

    /// <summary>The author may not be in the list of participants yet.</summary>
    static ChatParticipant SpeakerOf(ChannelMessage message) =>
        Game.Current.Outside.VoiceChat!.FindParticipant(message.SenderId)
        ?? new(message.Channel, message.SenderId, message.SenderName, message.IsOwn);

    protected override void OnFrame()
    {
        if (isGenerating)
            return;
        if (speaker is { } participant)
        {
            Adjust(participant);
            if (Voice.Source.IsPlaying)
                return;
            participant.IsSpeaking = false;
            speaker = null;
        }
        if (waiting.TryDequeue(out var next))
            Speak(next.Speaker, next.Text);
    }

    async void Speak(ChatParticipant participant, string text)
    {
        isGenerating = true;
        var startedGeneration = ++generation;
        var clip = await Game.Current.Outside.Speech.Speak(text, Localization.CurrentCode);
        if (IsDestroyed || startedGeneration != generation)
            return;
        isGenerating = false;
        if (clip is null)
            return;
        speaker = participant;
        participant.IsSpeaking = true;
        Voice.Source.Clip = clip;
        Adjust(participant);
        Voice.Source.Play();
    }

    void Adjust(ChatParticipant participant)
    {
        Voice.Source.IsMuted = participant.IsMuted;
        Voice.Loudness = MathF.Pow(10f, participant.LocalVolume / 20f);
        Voice.Effect = AudioTapsManager.Instance!.HeardOn(participant);
    }
}
