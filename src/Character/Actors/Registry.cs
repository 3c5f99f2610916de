namespace ZarnCharacter;

/// <summary>Registry of components, at most one per object. Finds them without searching the scene.</summary>
sealed class Registry<T>
    where T : Component
{
    readonly Dictionary<SceneObject, T> byObject = [];

    /// <summary>In order of registration.</summary>
    public List<T> All { get; } = [];

    public T? Get(SceneObject? holder) => holder ? byObject.GetValueOrDefault(holder) : null;

    public void Add(T one)
    {
        if (byObject.TryAdd(one.SceneObject, one))
            All.Add(one);
    }

    public void Remove(T one)
    {
        if (All.Remove(one))
            byObject.Remove(one.SceneObject);
    }
}
