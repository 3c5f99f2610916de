namespace ZarnStudios;

/// <summary>Plays one vibration pattern on a device that can.</summary>
public abstract class HapticPlayer
{
    public abstract void Start();
    public abstract void Stop();
    public abstract void Pause();
}
