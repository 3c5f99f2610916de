namespace ZarnStudios;

/// <summary>The player's sound settings for the chat. They are kept between sessions.</summary>
static class ChatSound
{
    const string MicrophoneKey = "chat_microphone";
    const string InputKey = "chat_microphone_volume";
    const string OutputKey = "chat_speech_volume";

    /// <summary>Number of units on the volume setting that correspond to ten times the amplitude.</summary>
    const float UnitsForTenfold = 50f;

    static Preferences Kept => Game.Current.Preferences;

    /// <summary>Empty for the default microphone.</summary>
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
