namespace ZarnStudios;

/// <summary>Plays one haptic pattern.</summary>
public abstract class HapticPlayer
{
    public abstract void Start();
    public abstract void Stop();
    public abstract void Pause();
}
