using System.Collections.Concurrent;

namespace ZarnWorld;

/// <summary>Materials that all figures share. Colors are stored in the meshes; only skin has a material of its own for each body.</summary>
static class FigureMaterials
{
    static readonly ConcurrentDictionary<string, Material> made = [];

    public static Material Of(string slot)
    {
        if (made.TryGetValue(slot, out var known) && known)
            return known;
        return made[slot] = Make(slot);
    }

    static Material Make(string slot) =>
        new(slot)
        {
            Smoothness = Enum.Parse<FigureMaterial>(slot) switch
            {
                FigureMaterial.Skin => 0.24f,
                FigureMaterial.Hair => 0.45f,
                FigureMaterial.Cloth => 0.12f,
                FigureMaterial.Leather => 0.50f,
                FigureMaterial.Metal => 0.75f,
                _ => 0.85f,
            },
            Metallic = slot == nameof(FigureMaterial.Metal) ? 0.8f : 0f,
        };
}
