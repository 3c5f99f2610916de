namespace Nimbo.Core;

/// <summary>A simple list that creates as many rows as needed and reuses existing ones.</summary>
public class BaseScroller : Component
{
    [Authored]
    public Transform Root = null!;

    /// <summary>Raised for each row that appears, with its index. The listener fills the row.</summary>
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
