namespace ZarnCharacter;

/// <summary>How a gun kicks. Bloom is the angle that shots stray by, degrees.</summary>
public sealed class GunRecoilSettings
{
    public float BaseBloom = 1f,
        MaxBloom = 2f;

    /// <summary>Seconds of firing until the bloom is at its most, and of rest until it is gone.</summary>
    public float BloomTime = 1f,
        BloomRecoveryTime = 0.5f;
    public float ShakeIntensity = 1f;

    /// <summary>Seconds.</summary>
    public float ShakeTime = 0.25f;
}
