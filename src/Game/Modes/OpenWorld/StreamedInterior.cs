using System.Collections;

namespace ZarnStudios;

/// <summary>The inside of a building: absent, on its way, or there. Whoever leaves before it has come never sees it.</summary>
sealed class StreamedInterior
{
    /// <summary>Whoever follows the player out still has to come through the door.</summary>
    const float HoldSeconds = 5f;

    TreeRequest? request;
    int timesNeeded;
    Transform? building;

    public Transform? Root => request?.Tree.Alive()?.Transform;

    /// <summary>It comes piece by piece.</summary>
    public bool IsWhole => Root is { ChildCount: > 0 } rooms && rooms.GetChild(rooms.ChildCount - 1).SceneObject.ActiveSelf;

    /// <summary>Does nothing while it is there or on its way.</summary>
    public void Load(string path, Transform place)
    {
        timesNeeded++;
        if (request is not null)
            return;
        if (!Game.Current.Assets.HasTree(path))
        {
            Log.Warning("Prefab Resources klasöründe bulunamadı!");
            return;
        }
        building = place;
        request = Game.Current.Assets.MakeTree(path, place, rooms =>
        {
            TreeSwitcher.SwitchOn(rooms);
            Unlock(true);
        });
    }

    /// <summary>Without rooms there is nothing behind the doors. In a mission they open as the player comes.</summary>
    void Unlock(bool on)
    {
        if (!building)
            return;
        foreach (var door in building.SceneObject.GetComponentsInChildren<BuildingDoor>())
        {
            door.IsLocked = !on;
            if (!on || GamePlayManager.Mode != GamePlayManager.GameModeEnum.story)
                door.IsOpen = on;
        }
    }

    public void Release()
    {
        if (request is null)
            return;
        var tree = request.Release();
        request = null;
        Unlock(false);
        if (tree is { IsDestroyed: false })
            Log.Detail("Destroyed : " + tree.Name);
        TreeSwitcher.Remove(tree);
    }

    /// <summary>In a mission after a moment, unless it is needed again. What it was made of goes a frame later.</summary>
    public IEnumerator Hide()
    {
        var before = timesNeeded;
        if (GamePlayManager.Mode == GamePlayManager.GameModeEnum.story)
            yield return Wait.Seconds(HoldSeconds);
        if (request is null || timesNeeded != before)
            yield break;
        Release();
        yield return null;
        MemoryCleaning.RunInSight();
    }
}
