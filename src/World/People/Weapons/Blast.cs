namespace ZarnWorld;

/// <summary>An explosion that has just begun: it is heard, and gone when its smoke is.</summary>
sealed class Blast : Component
{
    const float Seconds = 4f;

    protected override void OnStart()
    {
        GetComponent<AudioSource>()!.PlayOnce(ShotSounds.Blast.Next());
        Destroy(SceneObject, Seconds);
    }
}
