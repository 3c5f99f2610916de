namespace ZarnWorld;

/// <summary>Dresses a body in items from the catalog.</summary>
public static class Dressing
{
    /// <summary>Puts on the items with these ids. Those that can't be worn are skipped.</summary>
    public static async void PutOn(Body body, params string[] itemIds)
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
