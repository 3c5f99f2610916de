/*
 * Answers melee callbacks with sounds from HandSounds, all played through one AudioSource that is
 * added on creation.
 */
namespace ZarnWorld;

/// <summary>Sounds of a blow: the swing, and the impact.</summary>
sealed class BladeSounds : Component, IMeleeListener
{
    [Runtime]
    AudioSource voice = null!;

    protected override void OnCreated() =>
        voice = SceneObject.AddComponent<AudioSource>(static s => (s.SpatialBlend, s.MinDistance, s.MaxDistance) = (1f, 2f, 50f));

    /// <summary>
    /// Loads both sets of sounds only while the component is enabled; each Load here needs its
    /// Unload in OnDisabled.
    /// </summary>
    protected override void OnEnabled()
    {
        HandSounds.Swing.Load();
        HandSounds.Strike.Load();
    }

    protected override void OnDisabled()
    {
        HandSounds.Swing.Unload();
        HandSounds.Strike.Unload();
    }

    public void OnMeleeAttack() => voice.PlayOnce(HandSounds.Swing.Next(), 0.5f);

    public void OnMeleeHit() => voice.PlayOnce(HandSounds.Strike.Next(), 0.7f);

    public void OnMeleeMoment() { }
}
