namespace Rigwork.Core;

/// <summary>Echoes inside its volume.</summary>
public partial class VehicleAudioZone : VehicleZone
{
    public enum AudioZoneType { Reverb }

    public AudioZoneType zoneType;

    public override ZoneType Type => ZoneType.Audio;
}
