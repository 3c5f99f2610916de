namespace Rigwork.Core;

/// <summary>A marker without behavior. Drifts are scored from the car's telemetry.</summary>
public sealed class DriftScore : Component;
