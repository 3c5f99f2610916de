namespace ZarnWorld;

/// <summary>Material slots that only wheels have.</summary>
public static class WheelSlots
{
    public const string Tire = "Tyre";
    public const string Disc = "BrakeDisc";
    public const string Caliper = "BrakeCalliper";
}
