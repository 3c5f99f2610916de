namespace Rigwork;

/// <summary>A sound of the car; silent ones are switched off.</summary>
public partial class VehicleAudioSource : ToolkitBehaviour
{
    public AudioSource? source;

    public void StopAndDisable()
    {
        if (!source) return;
        source.Stop();
        source.Enabled = false;
    }
}
