namespace ZarnCharacter;

/// <summary>Implemented by a gun's components that react to what happens to it, such as sounds, flashes, and alerts.</summary>
public interface IGunListener
{
    void OnEject();
    void OnRechamber();
    void OnPump();

    /// <param name="delay">Seconds until the shot is seen.</param>
    void OnFire(float delay);

    void OnEmptyFire();
    void OnBulletLoad();
    void OnFullyLoaded();
    void OnBulletLoadStart();
    void OnPumpStart();
    void OnMagazineLoadStart();
}
