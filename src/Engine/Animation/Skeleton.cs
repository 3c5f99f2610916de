namespace ZarnEngine;

/// <summary>The bones of a body, created below its object. They are plain transforms, so anything can be attached to them.</summary>
public sealed class Skeleton : Component
{
    [Authored]
    public SkeletonShape Shape { get; set; } = null!;
    public Transform[] Bones { get; private set; } = [];

    /// <summary>Creates the bones in their rest pose.</summary>
    public void CreateBones(SkeletonShape shape)
    {
        Shape = shape;
        Bones = new Transform[shape.Count];
        for (var i = 0; i < Bones.Length; i++)
        {
            Bones[i] = new SceneObject(shape.Names[i], shape.Parents[i] < 0 ? Transform : Bones[shape.Parents[i]]).Transform;
            Bones[i].LocalPosition = shape.OffsetOf(i);
        }
    }

    /// <summary>Returns null if this body lacks the bone.</summary>
    public Transform? Find(string name) => Shape.IndexOf(name) is >= 0 and var bone ? Bones[bone] : null;
}
