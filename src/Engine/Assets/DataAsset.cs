namespace ZarnEngine;

/// <summary>Authored settings that many objects share. There is one object for each path, which a reload updates.</summary>
public abstract class DataAsset : EngineObject
{
    /// <summary>Called after each load and reload.</summary>
    protected internal virtual void OnLoaded() { }
}
