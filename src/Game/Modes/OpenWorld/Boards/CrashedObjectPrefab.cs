using Rigwork.Core;

namespace ZarnStudios;

/// <summary>Something light that the player has run over: it is gone a little later.</summary>
public sealed class CrashedObjectPrefab : Component
{
    const float HideSeconds = 4f;

    [Runtime] public bool once = true;

    protected override void OnTriggerEnter(Collider other)
    {
        if (!once || other.GetComponentInParent<Vehicle>()?.GetComponent<NetworkIdentity>() is not { IsOwned: true }) return;
        once = false;
        CallLater(nameof(HideObject), HideSeconds);
    }

    void HideObject()
    {
        Log.Info("Hide Object ");
        SceneObject.SetActive(false);
    }
}
