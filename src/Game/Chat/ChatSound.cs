namespace ZarnStudios;

/// <summary>How the player has set the chat's sound. It outlives each drive, and the evening.</summary>
static class ChatSound
{
    const string MicrophoneKey = "chat_microphone",
        InputKey = "chat_microphone_volume",
        OutputKey = "chat_speech_volume";

    /// <summary>Units of a volume for ten times the loudness.</summary>
    const float UnitsForTenfold = 50f;

    static Preferences Kept => Game.Current.Preferences;

    /// <summary>Empty is the usual one.</summary>
    public static string Microphone
    {
        get => Kept.GetString(MicrophoneKey);
        set => Kept.SetString(MicrophoneKey, value);
    }
    public static int InputVolume
    {
        get => Kept.GetInt(InputKey);
        set => Kept.SetInt(InputKey, value);
    }
    public static int OutputVolume
    {
        get => Kept.GetInt(OutputKey);
        set => Kept.SetInt(OutputKey, value);
    }

    public static void Apply(OwnVoice voice)
    {
        (voice.Device, voice.Gain) = (Microphone, LoudnessOf(InputVolume));
        ChatVoice.Speech.Volume = LoudnessOf(OutputVolume);
    }

    static float LoudnessOf(int volume) => MathF.Pow(10f, volume / UnitsForTenfold);
}
