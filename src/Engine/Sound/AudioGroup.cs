namespace ZarnEngine;

/// <summary>A volume control shared by several sources. Groups can be nested.</summary>
public sealed class AudioGroup(string name, AudioGroup? parent = null) : EngineObject
{
    public override string Name { get; set; } = name;
    public AudioGroup? Parent { get; } = parent;
    public float Volume { get; set; } = 1f;
    public bool IsMuted { get; set; }

    /// <summary>Volume including all parent groups; 0 if any of them is muted.</summary>
    public float TotalVolume
    {
        get
        {
            if (IsMuted)
                return 0f;
            return Volume * (Parent ? Parent.TotalVolume : 1f);
        }
    }
}
