namespace ZarnEngine;

/// <summary>
/// Changes the sound of the source on its object. A low-pass filter on the listener's object affects all sounds that have a position.
/// </summary>
public abstract class AudioFilter : Component;
