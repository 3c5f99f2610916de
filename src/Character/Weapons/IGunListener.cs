namespace ZarnCharacter;

/// <summary>Sits on a gun and hears what happens to it: sounds, flashes, ears nearby.</summary>
public interface IGunListener
{
    void OnEject();
    void OnRechamber();
    void OnPump();

    /// <param name="delay">Seconds until it is seen.</param>
    void OnFire(float delay);
    void OnEmptyFire();
    void OnBulletLoad();
    void OnFullyLoaded();
    void OnBulletLoadStart();
    void OnPumpStart();
    void OnMagazineLoadStart();
}
