namespace ZarnWorld;

/// <summary>Dresses bodies that don't use the player's wardrobe: extras, drivers, and characters in test scenes.</summary>
public static class Dressing
{
    /// <summary>Puts on the items with these ids, as in the catalog.</summary>
    public static async void PutOn(Body body, params string[] itemIds)
    {
        foreach (var id in itemIds)
        {
            await FigurePieces.Get(id);
            if (body.IsDestroyed)
                return;
            if (Wardrobe.ForItem(id) is not { } template)
                continue;
            var piece = SceneObject.Instantiate(template, body.Transform);
            foreach (var renderer in piece.GetComponentsInChildren<SkinnedMeshRenderer>(includeInactive: true))
                renderer.BindTo(body.Skeleton);
            piece.GetComponent<Garment>()!.WearOn(body);
        }
    }
}
