namespace Rigwork.Core;

/// <summary>Makes a car's body half transparent, to show that other cars pass through it. The interior stays solid.</summary>
sealed class GhostLook
{
    const float Opacity = 0.35f;

    readonly Dictionary<Material, Material> ghostly = [];
    readonly List<(Renderer Model, Material?[] Solid, Material?[] Ghostly)> models = [];

    public void Show(Renderer[] renderers)
    {
        foreach (var renderer in renderers)
        {
            if (!renderer)
                continue;
            var solid = renderer.SharedMaterials;
            var seeThrough = Array.ConvertAll(solid, MakeGhostly);
            renderer.SharedMaterials = seeThrough;
            models.Add((renderer, solid, seeThrough));
        }
    }

    public void Hide()
    {
        foreach (var (model, solid, seeThrough) in models)
            // Other code may have given the model new materials meanwhile.
            if (model && model.SharedMaterials == seeThrough)
                model.SharedMaterials = solid;
        models.Clear();
        ghostly.Clear();
    }

    Material? MakeGhostly(Material? solid)
    {
        if (solid is not { Kind: SurfaceKind.Paint })
            return solid;
        if (!ghostly.TryGetValue(solid, out var copy))
            ghostly[solid] = copy = new Material(solid) { Kind = SurfaceKind.Transparent, Color = solid.Color with { A = Opacity } };
        return copy;
    }
}
