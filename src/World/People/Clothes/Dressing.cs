namespace ZarnWorld;

/// <summary>Dresses a body in items from the catalog.</summary>
public static class Dressing
{
    /// <summary>Time, in seconds, after which a person appears even if some clothes aren't loaded yet.</summary>
    const float MaxHiddenSeconds = 30f;

    /// <summary>
    /// Puts on the items with these ids. Those that can't be worn are skipped. A person who doesn't wear anything yet appears once all items
    /// are loaded.
    /// </summary>
    public static async void PutOn(Body body, params string[] itemIds)
    {
        var wasUndressed = !body.IsWearingAnything;
        var dressing = Wear(body, itemIds);
        if (wasUndressed && !dressing.IsCompleted)
        {
            body.BeginLoadingOutfit();
            await Delay.Until(() => dressing.IsCompleted, MaxHiddenSeconds, body);
            body.EndLoadingOutfit();
        }
        await dressing; // Reports errors.
    }

    /// <summary>Loads the items with these ids in the background, so that they can be put on without delay.</summary>
    public static async Task Load(IEnumerable<string> itemIds)
    {
        // One by one, so that a crowd's clothes don't hold up other work in the background.
        foreach (var id in itemIds.Where(Wardrobe.Contains))
            await FigurePieces.Get(id);
    }

    static async Task Wear(Body body, string[] itemIds)
    {
        foreach (var id in itemIds.Where(Wardrobe.Contains))
        {
            await FigurePieces.Get(id);
            if (body.IsDestroyed)
                return;
            var piece = SceneObject.Instantiate(Wardrobe.ForItem(id)!, body.Transform);
            foreach (var renderer in piece.GetComponentsInChildren<SkinnedMeshRenderer>(includeInactive: true))
                renderer.BindTo(body.Skeleton);
            piece.GetComponent<Garment>()!.WearOn(body);
        }
    }
}
