namespace ZarnCharacter;

public sealed class JumpSettings
{
    /// <summary>Upward speed at the start, in m/s.</summary>
    public float Strength = 6f;

    /// <summary>Forward speed of the longest jump, in m/s.</summary>
    public float Speed = 5f;

    public float CapsuleHeight = 1f;

    /// <summary>Seconds after takeoff during which <see cref="CapsuleHeight"/> applies.</summary>
    public float HeightDuration = 0.75f;

    public float RotationSpeed = 50f;
}
