namespace ZarnEngine;

/// <summary>Changes the sound of the source on its object. A low-pass on the listener's object works on all that has a place in the world.</summary>
public abstract class AudioFilter : Component;
