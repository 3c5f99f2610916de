namespace ZarnEngine;

/// <summary>Of the virtual cameras below it, the best by priority whose view of the target is free.</summary>
public sealed class ClearShotCamera : VirtualCamera;
