namespace ZarnWorld;

/// <summary>Dresses bodies that don't use the player's wardrobe: extras, drivers, and characters in test scenes.</summary>
public static class Dressing
{
    /// <summary>Puts on the items with these ids, as in the catalog. Ids that nobody can wear are skipped.</summary>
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
