namespace ZarnWorld;

/// <summary>Puts clothes on a body without the player's wardrobe: extras, drivers, scenes to try.</summary>
public static class Dressing
{
    /// <summary>Item ids as in the catalogue; one that nobody can wear is left out.</summary>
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
