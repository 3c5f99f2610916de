namespace ZarnEngine;

/// <summary>
/// An effect for the <see cref="AudioSource"/> on the same object. A low-pass filter on the listener's object affects all sounds that have
/// a position.
/// </summary>
public abstract class AudioFilter : Component;
