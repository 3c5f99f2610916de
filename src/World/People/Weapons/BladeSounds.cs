namespace ZarnWorld;

/// <summary>A blade through the air, and where it stops.</summary>
sealed class BladeSounds : Component, IMeleeListener
{
    [Runtime]
    AudioSource voice = null!;

    protected override void OnCreated() =>
        voice = SceneObject.AddComponent<AudioSource>(static s => (s.SpatialBlend, s.MinDistance, s.MaxDistance) = (1f, 2f, 50f));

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
