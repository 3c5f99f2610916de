namespace ZarnCharacter;

/// <summary>Seconds before a burst, and of it.</summary>
public class BurstSettings
{
    public float Wait = 0.25f,
        Duration = 1f;
}
