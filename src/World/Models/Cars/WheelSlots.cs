namespace ZarnWorld;

/// <summary>Material slots that only wheels have.</summary>
public static class WheelSlots
{
    public const string Tyre = "Tyre";
    public const string Disc = "BrakeDisc";
    public const string Calliper = "BrakeCalliper";
}
