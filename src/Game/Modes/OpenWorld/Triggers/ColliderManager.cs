namespace ZarnStudios;

/// <summary>Activates the loaders of the world's road colliders once a character or car has spawned.</summary>
public sealed class ColliderManager : Component
{
    public static ColliderManager? Instance;

    public Road_Collider_Loader[] roadColliderLoaders = [];

    protected override void OnCreated() => Instance = this;

    protected override void OnEnabled()
    {
        Hear(Events.UIGamePlay.SpawnedGPCharacter, _ => Open());
        Hear(Events.UIGamePlay.SpawnedGPCar, _ => Open());
        Hear(Events.Common.GameReset, HideAll);
    }

    public void Open()
    {
        foreach (var loader in roadColliderLoaders)
            loader.SceneObject.SetActive(true);
    }

    public void HideAll()
    {
        foreach (var loader in roadColliderLoaders)
            if (loader.loadedCollider.Alive() is { } loaded)
                StartRoutine(loader.Hide(loaded));
    }
}
