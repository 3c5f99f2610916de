/*
 * Keeps one pool entry per panel address. The show methods go through Load, which reuses the entry
 * or has InstantiateAsync create it, then enables the panel and activates its object. Hiding
 * leaves the entry in the list, so the next request needs no loading. ReleaseAll empties the list,
 * after which a request instantiates the panel anew.
 */
namespace ZarnStudios.UIBase;

/// <summary>Loads full panels by address, shows them on this canvas, and keeps them for reuse.</summary>
public class UIBaseManager : Component
{
    const float FadeSeconds = 2f;

    [Runtime]
    protected Canvas? _canvas;

    [Runtime]
    protected List<UIPool> uiUIPoolList = [];

    protected override void OnCreated()
    {
        _canvas = GetComponent<Canvas>();
        uiUIPoolList = [];
    }

    /// <summary>
    /// Only enables and activates the panel. It starts no fade, and the caller gets the panel to do
    /// the rest.
    /// </summary>
    protected async Task<UIBasePanel> ShowAsync(AssetReference assetReference, bool isInfinite) =>
        (await Load(assetReference, isInfinite)).panel!;

    protected async Task<UIBasePanel> ShowWithFadeAsyncTemp(AssetReference assetReference, bool isInfinite)
    {
        var panel = (await Load(assetReference, isInfinite)).panel!;
        panel.ShowWithFade(FadeSeconds);
        return panel;
    }

    /// <summary>
    /// For callers that don't need the panel or its completion.
    /// </summary>
    protected async void ShowWithFadeAsync(AssetReference assetReference, bool isInfinite) =>
        await ShowWithFadeAsyncTemp(assetReference, isInfinite);

    public void Hide(AssetReference assetReference)
    {
        if (Find(assetReference) is { panel: { } panel })
            panel.Hide();
        else
            Log.Error("Panel NOT FOUND " + assetReference.Address + " for Hide, Please Check");
    }

    /// <summary>
    /// Persistent panels stay visible unless hideInfinite is true.
    /// </summary>
    protected void HideAll(bool hideInfinite)
    {
        foreach (var pooled in uiUIPoolList)
            if ((hideInfinite || !pooled.isInfinite) && pooled.panel)
                pooled.panel.Hide();
    }

    /// <summary>Brings the given panel and the persistent ones to the front, in the order in which they were loaded.</summary>
    protected void RefreshSibling(UIBasePanel? basePanel)
    {
        // Each call puts a panel last, so later entries end up in front. With A and C persistent
        // and B given, the list A, B, C ends in that order. With null, only the persistent ones
        // move.
        foreach (var pooled in uiUIPoolList)
            if (pooled.panel && (pooled.isInfinite || pooled.panel == basePanel))
                pooled.panel.Transform.SetAsLastSibling();
    }

    /// <summary>Forgets all panels and destroys their objects.</summary>
    protected void ReleaseAll(bool isInfinite)
    {
        foreach (var pooled in uiUIPoolList)
            if (pooled.panel)
                Destroy(pooled.panel.SceneObject);
        uiUIPoolList.Clear();
    }

    UIPool? Find(AssetReference assetReference) => uiUIPoolList.Find(p => p.assetGUID == assetReference.Address);

    /// <summary>
    /// isInfinite counts only when the entry is created. A later request with another value gets
    /// the existing entry unchanged.
    /// </summary>
    async Task<UIPool> Load(AssetReference assetReference, bool isInfinite)
    {
        var pooled = Find(assetReference) ?? await InstantiateAsync(assetReference, isInfinite);
        pooled.panel!.Enabled = true;
        pooled.panel.SceneObject.SetActive(true);
        return pooled;
    }

    async Task<UIPool> InstantiateAsync(AssetReference assetReference, bool isInfinite)
    {
        var template = await Game.Current.Assets.LoadAsync<SceneObject>(assetReference.Address).Task
            ?? throw new InvalidOperationException($"There is no panel at \"{assetReference.Address}\".");
        // The panel may have been requested twice while it was loading. Both requests get the same one.
        if (Find(assetReference) is { } pooledMeanwhile)
            return pooledMeanwhile;
        // Don't await between the check above and adding to the list, or a second request could
        // create its own copy.
        var panel = SceneObject.Instantiate(template, Transform).GetComponent<UIBasePanel>()
            ?? throw new InvalidOperationException($"\"{assetReference.Address}\" isn't a panel.");
        var pooled = new UIPool
        {
            assetGUID = assetReference.Address,
            isInfinite = isInfinite,
            panel = panel,
        };
        uiUIPoolList.Add(pooled);
        return pooled;
    }
}
