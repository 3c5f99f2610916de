namespace ZarnWorld;

/// <summary>How long hands take, for those whose parts have to keep step with them.</summary>
static class HandlingSeconds
{
    public const float LoadPistol = 1.6f,
        LoadRifle = 2.1f,
        LoadShell = 0.6f,
        Pump = 0.45f;

    /// <summary>Metres that a fore-end goes back.</summary>
    public const float PumpWay = 0.095f;
}
