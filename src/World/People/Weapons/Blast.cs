namespace ZarnWorld;

/// <summary>Plays the sound of an explosion, and removes the explosion once its smoke is gone.</summary>
sealed class Blast : Component
{
    const float Seconds = 4f;

    protected override void OnStart()
    {
        GetComponent<AudioSource>()!.PlayOnce(ShotSounds.Blast.Next());
        Destroy(SceneObject, Seconds);
    }
}
