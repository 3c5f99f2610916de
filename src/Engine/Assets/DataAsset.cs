namespace ZarnEngine;

/// <summary>Authored settings that many objects share. Each path has only one object, which is updated by a reload.</summary>
public abstract class DataAsset : EngineObject
{
    /// <summary>Called after each load and reload.</summary>
    protected internal virtual void OnLoaded() { }
}
