namespace Nimbo.Core;

/// <summary>A plain list: makes as many rows as asked, and uses those again that it has.</summary>
public class BaseScroller : Component
{
    [Authored]
    public Transform Root = null!;

    /// <summary>A row that shows now, and its index. Whoever listens fills it.</summary>
    public event Action<SceneObject, int>? OnSpawn;

    [Runtime]
    public List<SceneObject> AllItems { get; } = [];

    [Runtime]
    public SceneObject? ItemPrefab { get; private set; }

    public void SpawnItems(SceneObject template, int count)
    {
        ItemPrefab = template;
        Clear();
        Resize(count);
    }

    public void Clear()
    {
        foreach (var row in AllItems)
            row.SetActive(false);
    }

    public void Resize(int count)
    {
        for (var i = 0; i < count; i++)
        {
            if (i < AllItems.Count)
                AllItems[i].SetActive(true);
            else
                AllItems.Add(SceneObject.Instantiate(ItemPrefab!, Root));
            OnItemSpawn(AllItems[i], i);
        }
    }

    protected virtual void OnItemSpawn(SceneObject item, int index) => OnSpawn?.Invoke(item, index);
}
