using System.Numerics;

namespace ZarnWorld;

/// <summary>The leaf of a front door: two raised panels and a long handle.</summary>
public static class HouseDoor
{
    const float Thickness = 0.07f;

    /// <summary>Distance up to which the door is drawn, in meters.</summary>
    const float MaxDistance = 250f;

    static readonly Color Wood = new(0.32f, 0.2f, 0.13f);
    static readonly Color Brass = new(0.8f, 0.64f, 0.3f);

    /// <param name="hinge">Offset of the hinge from the middle of the doorway, in meters.</param>
    /// <param name="width">Negative if the leaf extends from its hinge toward −x.</param>
    public static Transform AddLeaf(Transform door, float hinge, float width)
    {
        var leaf = new SceneObject("Leaf", door);
        leaf.Transform.LocalPosition = new(hinge, 0f, 0f);
        var center = new Vector3(width / 2f, Doorway.OuterHeight / 2f, 0f);
        var size = new Vector3(MathF.Abs(width) - 0.02f, Doorway.OuterHeight, Thickness);
        var builder = new MeshBuilder("Paint") { Color = Wood };
        builder.Box(center, size);
        builder.Color = Wood * 1.25f;
        foreach (var up in (float[])[0.65f, 1.65f])
            builder.Box(new(center.X, up, 0f), new(size.X * 0.7f, 0.75f, Thickness + 0.03f));
        builder.Color = Brass;
        builder.Box(new(width * 0.9f, 1.1f, 0f), new(0.05f, 0.2f, Thickness + 0.12f));
        var model = SceneryModel.From("Door", builder);
        leaf.AddComponent<MeshRenderer>(r =>
        {
            r.Mesh = model.Mesh;
            r.SharedMaterials = model.Materials;
            r.DetailOf = leaf.Transform;
            r.MaxDistance = MaxDistance;
        });
        // A kinematic body isn't baked into the walkable ground, so paths lead through the doorway.
        leaf.AddComponent<RigidBody>(static b => b.IsKinematic = true);
        leaf.AddComponent<BoxCollider>(b => (b.Center, b.Size) = (center, size));
        return leaf.Transform;
    }
}
