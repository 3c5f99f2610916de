namespace ZarnWorld;

/// <summary>
/// Generates a clip in the background for the audio source of its object. With <see cref="PlaysAtOnce"/>, the source starts as soon as the
/// clip is ready.
/// </summary>
public sealed class LateClip : Component
{
    [Authored]
    public string Path = "";

    [Authored]
    public Func<AudioClip> Make = null!;
    public bool PlaysAtOnce;

    protected override async void OnCreated()
    {
        var source = GetComponent<AudioSource>()!;
        var assets = Game.Current.Assets;
        if (!assets.Exists(Path))
        {
            var clip = await Background.Run(Make);
            assets.Register(Path, () => clip);
        }
        if (IsDestroyed)
            return;
        source.Clip = assets.Load<AudioClip>(Path);
        if (PlaysAtOnce)
            source.Play();
    }
}
