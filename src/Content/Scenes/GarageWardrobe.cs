using System.Numerics;

namespace ZarnContent;

/// <summary>The manager of the player's wardrobe, and the cameras that show the character.</summary>
static class GarageWardrobe
{
    /// <summary>Camera views: height of the target, and distance to it, in meters.</summary>
    static readonly (string Category, float Height, float Distance)[] Views =
    [
        ("gen", 0.95f, 3.4f),
        ("skin", 1.45f, 1.5f),
        ("hair", 1.66f, 1.0f),
        ("dress", 1.25f, 1.9f),
        ("pant", 0.65f, 2.1f),
        ("sock", 0.25f, 1.5f),
        ("shoe", 0.12f, 1.3f),
        ("mask", 1.64f, 1.0f),
        ("ear", 1.66f, 1.0f),
    ];

    public static void Place(Transform figure)
    {
        var cameras = new SceneObject("Character cameras");
        cameras.SetActive(false);
        new SceneObject(nameof(InventoryManager)).AddComponent<InventoryManager>(i =>
            (i.characterCamera, i.categoryCameras) = (cameras, [.. Views.Select(view => AddCamera(view, cameras.Transform, figure))])
        );
    }

    static CustomizeCategoryCamera AddCamera((string Category, float Height, float Distance) view, Transform parent, Transform figure)
    {
        var holder = new SceneObject(view.Category, parent);
        holder.SetActive(false);
        var orbit = holder.AddComponent<OrbitCamera>(o =>
        {
            (o.Follow, o.FollowOffset, o.FieldOfView) = (figure, new Vector3(0f, view.Height, 0f), 42f);
            o.Distance = view.Distance;
            o.MinDistance = 0.7f;
            o.Priority = 6;
            o.TakesInput = true;
            o.Horizontal = 180f;
            o.Vertical = 4f;
            o.MoveDamping = 0.25f;
            o.TurnDamping = 0.12f;
        });
        return holder.AddComponent<CustomizeCategoryCamera>(c => (c.Category, c.Camera) = (view.Category, orbit));
    }
}
