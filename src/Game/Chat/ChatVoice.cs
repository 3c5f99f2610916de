namespace ZarnStudios;

/// <summary>Audio source for speech, with optional effects.</summary>
public sealed class ChatVoice : Component
{
    const float EvilPitch = 0.72f;
    const float EvilDistortion = 0.2f;

    /// <summary>Contains all speech in the lobby.</summary>
    public static readonly AudioGroup Speech = new("Speech");

    [Runtime]
    readonly AudioGroup own = new("Voice", Speech);

    [Authored]
    public AudioSource Source = null!;

    [Authored]
    public EchoFilter Echo = null!;

    [Authored]
    public DistortionFilter Distortion = null!;

    /// <summary>Can be greater than 1.</summary>
    public float Loudness
    {
        set => own.Volume = value;
    }

    public AudioTapsManager.Effects Effect
    {
        set
        {
            Echo.Enabled = value == AudioTapsManager.Effects.Echo;
            Distortion.Enabled = value == AudioTapsManager.Effects.Evil;
            Source.Pitch = value == AudioTapsManager.Effects.Evil ? EvilPitch : 1f;
        }
    }

    protected override void OnCreated() => Source.Group = own;

    public static ChatVoice Add(Component parent, string name)
    {
        var voice = Kit.Area(parent, name).SceneObject;
        return voice.AddComponent<ChatVoice>(v =>
        {
            v.Source = voice.AddComponent<AudioSource>();
            v.Echo = voice.AddComponent<EchoFilter>(e => e.Enabled = false);
            v.Distortion = voice.AddComponent<DistortionFilter>(d => (d.Level, d.Enabled) = (EvilDistortion, false));
        });
    }
}
