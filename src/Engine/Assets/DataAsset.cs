namespace ZarnEngine;

/// <summary>Authored settings that many share: one object per path, which a reload fills anew.</summary>
public abstract class DataAsset : EngineObject
{
    /// <summary>After it is loaded or filled anew.</summary>
    protected internal virtual void OnLoaded() { }
}
