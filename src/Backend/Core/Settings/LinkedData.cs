namespace Nimbo;

/// <summary>Assets that belong to catalog items.</summary>
public abstract class LinkedData<T> : NimboScriptable
    where T : EngineObject
{
    public override string ResourcePath => GetType().Name;

    public List<BaseLinkedAsset>? AssetList;

    /// <summary>Creates assets that aren't in the list, on request. Returns null for an item without an asset.</summary>
    public Func<string, T?>? Maker;

    public virtual T? GetLinkedData(string? id) =>
        string.IsNullOrEmpty(id) ? null : AssetList?.Find(one => one.ID == id)?.Asset ?? Maker?.Invoke(id);

    public sealed class BaseLinkedAsset
    {
        public string ID = "";
        public T? Asset;
    }
}

/// <summary>The templates of cars, parts and clothes.</summary>
public sealed class LinkedPrefabData : LinkedData<SceneObject>;

public sealed class LinkedScriptableData : LinkedData<DataAsset>
{
    public T? GetScriptableData<T>(string? id)
        where T : DataAsset => (T?)GetLinkedData(id);
}
