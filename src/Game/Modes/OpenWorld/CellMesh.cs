namespace ZarnStudios;

/// <summary>One level of detail of a cell: absent, loading, or loaded. It can't be loaded again before it's released.</summary>
sealed class CellMesh
{
    TreeRequest? request;

    public bool IsHeld => request is not null;
    public bool IsLoading => request is { IsDone: false };
    public SceneObject? Tree => request?.Tree.Alive();

    public void Load(string key, Transform cell)
    {
        if (request is not null)
            return;
        request = Game.Current.Assets.MakeTree(key, cell, TreeSwitcher.SwitchOn);
    }

    /// <summary>Does nothing if this level of detail is neither loaded nor loading.</summary>
    public void Release()
    {
        if (request is null)
            return;
        TreeSwitcher.Remove(request.Release());
        request = null;
    }
}
