namespace Rigwork.Core;

/// <summary>Marks a car whose drifts are scored.</summary>
public sealed class DriftScore : Component;
