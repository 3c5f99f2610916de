namespace ZarnStudios;

/// <summary>Marks the object that offline play is wired to.</summary>
public sealed class OfflineModeManager : Component;
