using System.Numerics;

namespace ZarnWorld;

/// <summary>Leaves bullet marks on objects. Each disappears after half a minute, or earlier if the pool runs out.</summary>
[Runtime]
sealed class BulletMarks
{
    const int MaxMarks = 48;
    const float LifetimeSeconds = 30f;
    const float HalfSize = 0.055f;

    /// <summary>Distance from the surface, in meters, to avoid z-fighting.</summary>
    const float SurfaceOffset = 0.004f;

    static readonly Material hole = new("Bullet hole")
    {
        Kind = SurfaceKind.Transparent,
        Texture = HolePicture.Get(),
        Smoothness = 0.1f,
    };
    static Mesh? square;

    readonly (SceneObject? Mark, float Until)[] marks = new (SceneObject?, float)[MaxMarks];
    int next;

    /// <param name="thing">Object that was hit. The mark moves along with it.</param>
    public void Leave(SceneObject thing, Vector3 position, Vector3 normal, float turn)
    {
        ref var slot = ref marks[next];
        next = (next + 1) % MaxMarks;
        if (!slot.Mark)
            slot.Mark = Make();
        var mark = slot.Mark.Transform;
        mark.SetParent(thing.Transform);
        mark.SetPositionAndRotation(position + normal * SurfaceOffset, Rotations.Look(normal) * Rotations.FromEuler(0f, 0f, turn));
        // Cancel out the object's scale. Otherwise, the mark would be stretched with the object.
        mark.LocalScale = new Vector3(HalfSize) / Vector3.Max(thing.Transform.LossyScale, new(0.01f));
        slot.Mark.SetActive(true);
        slot.Until = Time.Now + LifetimeSeconds;
    }

    public void Age()
    {
        foreach (var (mark, until) in marks)
            if (Time.Now > until && mark is { IsDestroyed: false, ActiveSelf: true })
                mark.SetActive(false);
    }

    static SceneObject Make()
    {
        var mark = new SceneObject("Mark");
        mark.AddComponent<MeshRenderer>(r => (r.Mesh, r.SharedMaterial, r.CastsShadow) = (square ??= Square(), hole, false));
        return mark;
    }

    static Mesh Square()
    {
        var builder = new MeshBuilder("Mark");
        builder.Face(new(-1f, -1f, 0f), new(1f, -1f, 0f), new(1f, 1f, 0f), new(-1f, 1f, 0f));
        return builder.Build("Mark").Mesh;
    }
}
