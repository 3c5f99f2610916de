using System.Collections.Concurrent;
using System.Globalization;

namespace ZarnWorld;

/// <summary>Everything that people can wear, by item id: kind, number, and "m" or "f", such as "hair_1_m".</summary>
public static class Wardrobe
{
    static readonly Dictionary<string, SceneObject> templates = [];
    static readonly Dictionary<string, Func<Human, int, GarmentDesign?>> kinds = new()
    {
        ["dress"] = Tops.Design,
        ["pant"] = Trousers.Design,
        ["shoe"] = Shoes.Design,
        ["hair"] = Hair.Design,
        ["sock"] = Accessories.Socks,
        ["mask"] = Accessories.Mask,
        ["ear"] = Accessories.Headwear,
        ["uniform"] = Uniforms.Shirt,
        ["duty"] = Uniforms.DutyTrousers,
        ["vest"] = Uniforms.Vest,
        ["cap"] = Uniforms.Cap,
    };

    /// <summary>
    /// Returns a template to copy, or null if no wearable item has this id. Blocks until the meshes are ready. To avoid that, load them in
    /// the background first, with <see cref="FigurePieces.Get"/>.
    /// </summary>
    public static SceneObject? ForItem(string itemId)
    {
        if (templates.TryGetValue(itemId, out var known) && known)
            return known;
        if (DesignOf(itemId) is not { } design)
            return null;
        var pieces = FigurePieces.GetNow(itemId);
        return templates[itemId] = Game.Current.Scenes.MakeTemplate(itemId, root =>
        {
            root.AddComponent<Garment>(g => (g.ItemId, g.Covers) = (itemId, design.Covers));
            foreach (var (name, piece) in pieces)
                Body.Show(new SceneObject(name, root.Transform), name, piece, root.Transform);
        });
    }

    /// <summary>Returns the item's main color.</summary>
    /// <exception cref="KeyNotFoundException">No wearable item has this id.</exception>
    internal static Color ColorOf(string itemId) => (DesignOf(itemId) ?? throw Unknown(itemId)).Pieces[0].Dyes[0].Color;

    public static bool Contains(string itemId) => templates.TryGetValue(itemId, out var known) && known || DesignOf(itemId) is not null;

    /// <exception cref="KeyNotFoundException">No wearable item has this id.</exception>
    internal static Dictionary<string, CarPiece> Make(string itemId)
    {
        var design = DesignOf(itemId) ?? throw Unknown(itemId);
        var made = new ConcurrentDictionary<string, CarPiece>();
        Parallel.ForEach(design.Pieces, work =>
        {
            foreach (var (level, piece) in Sculptor.Make(work, HumanOf(itemId)))
                made[work.Name + level] = piece;
        });
        return new(made);
    }

    static KeyNotFoundException Unknown(string itemId) => new($"Nobody can wear \"{itemId}\".");

    static Human HumanOf(string itemId) => itemId.EndsWith("_f", StringComparison.Ordinal) ? Human.Woman : Human.Man;

    static GarmentDesign? DesignOf(string itemId)
    {
        var parts = itemId.Split('_');
        return
            parts is [var kind, var number, "m" or "f"]
            && kinds.TryGetValue(kind, out var design)
            && int.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out var version)
            ? design(HumanOf(itemId), version)
            : null;
    }
}
