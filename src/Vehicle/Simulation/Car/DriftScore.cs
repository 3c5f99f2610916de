namespace Rigwork.Core;

/// <summary>Marks a car whose drifts count.</summary>
public sealed class DriftScore : Component;
