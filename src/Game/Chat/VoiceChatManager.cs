namespace ZarnStudios;

/// <summary>Starts the lobby's chat service. There is one in a run: its object survives scene loads, and a hard reset.</summary>
public sealed class VoiceChatManager : Component
{
    static VoiceChatManager? instance;

    public static VoiceChatManager Instance
    {
        get
        {
            if (instance == null)
                instance = SceneObject.FindFirst<VoiceChatManager>() ?? new SceneObject("Voice chat").AddComponent<VoiceChatManager>();
            Game.Current.Scenes.KeepAcrossLoads(instance.SceneObject);
            return instance;
        }
    }

    protected override void OnCreated()
    {
        if (instance == null)
            instance = this;
        if (ReferenceEquals(instance, this))
            return;
        Log.Warning("There is a second voice chat manager: it is destroyed.");
        Destroy(SceneObject);
    }

    /// <summary>Fails with a <see cref="ChatRefusal"/>.</summary>
    public Task InitializeAsync(string playerName) => Game.Current.Outside.VoiceChat!.Initialise(playerName);
}
