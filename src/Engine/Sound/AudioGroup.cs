namespace ZarnEngine;

/// <summary>Sources that share a volume; groups can be nested.</summary>
public sealed class AudioGroup(string name, AudioGroup? parent = null) : EngineObject
{
    public override string Name { get; set; } = name;
    public AudioGroup? Parent { get; } = parent;
    public float Volume { get; set; } = 1f;
    public bool IsMuted { get; set; }

    /// <summary>Its own volume and those of all groups above.</summary>
    public float TotalVolume => IsMuted ? 0f : Volume * (Parent ? Parent.TotalVolume : 1f);
}
