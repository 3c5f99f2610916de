namespace ZarnCharacter;

/// <summary>Recoil of a gun. Bloom is the spread of its shots, in degrees.</summary>
public sealed class GunRecoilSettings
{
    public float BaseBloom = 1f;
    public float MaxBloom = 2f;

    /// <summary>Seconds of firing until the bloom is at its maximum.</summary>
    public float BloomTime = 1f;

    /// <summary>Seconds of rest until the bloom is at its minimum.</summary>
    public float BloomRecoveryTime = 0.5f;

    public float ShakeIntensity = 1f;

    /// <summary>In seconds.</summary>
    public float ShakeTime = 0.25f;
}
