using System.Numerics;

namespace ZarnStudios;

/// <summary>A thing to take a picture of, and how it is looked at.</summary>
/// <param name="Prepare">Makes its meshes in the background.</param>
/// <param name="Place">Puts it into the studio; null when there is no such thing.</param>
/// <param name="From">Where the camera looks from.</param>
/// <param name="View">Middle and half height of what is seen, in metres from the studio's floor; null fits the whole thing.</param>
sealed record PhotoSubject(Func<Task> Prepare, Func<Vector3, SceneObject?> Place, Vector3 From, (float Middle, float Half)? View = null)
{
    public static readonly (int Width, int Height) CarSize = (432, 216), PartSize = (224, 168), PieceSize = (192, 192);

    /// <summary>What a figure has on beside the piece, so that it can be shown to everybody.</summary>
    static readonly string[] PlainClothes = ["dress_0", "pant_0", "shoe_0", "hair_1"];

    public (int Width, int Height) Size { get; private init; } = PartSize;

    /// <summary>Cars, their parts, clothes; null for what has no model.</summary>
    public static PhotoSubject? Of(string itemId)
    {
        var kind = itemId[..Math.Max(itemId.IndexOf('_'), 0)];
        if (CarModels.Ids.Contains(itemId))
            return new(() => CarModels.Prepare(itemId), at => CarTemplates.OnShow(itemId) is { } car
                ? SceneObject.Instantiate(car, at, Rotations.FromEuler(0f, -125f, 0f)).SceneObject : null,
                new(-13f, 1.45f, 0f), (0.65f, 1.54f)) { Size = CarSize };
        if (Wardrobe.Contains(itemId))
            return new(() => PreparePerson(itemId), at => PlacePerson(itemId, at), new(-1f, 0.06f, -0.35f), kind switch
            {
                "hair" or "ear" or "mask" => (1.62f, 0.2f),
                "pant" => (0.52f, 0.56f),
                "shoe" or "sock" => (0.16f, 0.22f),
                _ => (1.22f, 0.42f),
            }) { Size = PieceSize };
        return CarPartTemplates.Contains(itemId)
            ? new(() => CarPartTemplates.Prepare(itemId), at => CarPartTemplates.ForItem(itemId) is { } part
                ? SceneObject.Instantiate(part, at, Quaternion.Identity) : null, DirectionOf(kind)) : null;
    }

    /// <summary>Car parts lie as in a car that looks along z.</summary>
    static Vector3 DirectionOf(string kind) => Vector3.Normalize(kind switch
    {
        "rim" => new(-1f, 0.1f, 0.35f),
        "rr" => new(-0.55f, 0.4f, -1f),
        "skt" => new(-1f, 0.35f, 0.5f),
        "hd" or "dcl" => new(-0.5f, 0.9f, 1f),
        _ => new(-0.55f, 0.3f, 1f),
    });

    static string[] OutfitWith(string itemId)
    {
        var kind = itemId.Split('_')[0];
        return [.. PlainClothes.Where(piece => !piece.StartsWith(kind, StringComparison.Ordinal)).Select(piece => piece + itemId[^2..]), itemId];
    }

    static async Task PreparePerson(string itemId)
    {
        await FigurePieces.Get(FigurePieces.BodyOf(IsWomans(itemId)));
        foreach (var piece in OutfitWith(itemId)) await FigurePieces.Get(piece);
    }

    static SceneObject PlacePerson(string itemId, Vector3 at)
    {
        var figure = new SceneObject("Model");
        figure.Transform.SetPositionAndRotation(at, Rotations.FromEuler(0f, -90f, 0f));
        var body = Body.Add(figure.Transform, IsWomans(itemId));
        figure.AddComponent<Animator>(a => (a.Controller, a.Avatar) = (HumanMotions.Controller, body.Skeleton));
        Dressing.PutOn(body, OutfitWith(itemId));
        return figure;
    }

    static bool IsWomans(string itemId) => itemId.EndsWith("_f", StringComparison.Ordinal);
}
