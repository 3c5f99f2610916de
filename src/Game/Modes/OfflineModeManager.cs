namespace ZarnStudios;

/// <summary>A marker without behavior: no mode needs to know whether it's offline.</summary>
public sealed class OfflineModeManager : Component;
