using System.Numerics;
using System.Runtime.CompilerServices;

namespace ZarnEngine;

/// <summary>Makes deep copies of object trees. The callbacks of the copies don't run until the whole tree is complete.</summary>
static class TreeCopier
{
    public static T Copy<T>(T original, Transform? parent, (Vector3 Position, Quaternion Rotation)? pose)
        where T : EngineObject
    {
        if (original is null)
            throw new ArgumentNullException(nameof(original), $"There is no {typeof(T).Name} to copy. Was its asset registered?");
        if (original.IsDestroyed)
            throw new ArgumentException($"A destroyed {typeof(T).Name} can't be copied.", nameof(original));
        if (parent is { IsDestroyed: true })
            throw new ArgumentException($"The parent for a copy of {original.Name} is destroyed.", nameof(parent));
        if (original is not SceneObject && original is not Component)
            return (T)CopyAsset(original);

        var root = original as SceneObject ?? ((Component)(EngineObject)original).SceneObject;
        var copier = new ObjectCopier();
        var pairs = new List<(Component From, Component To)>();
        var copy = MakeTree(root, copier, pairs);
        foreach (var (from, to) in pairs)
            copier.CopyFields(from, to);
        copy.Name = root.Name + "(Clone)";

        copy.Place(parent);
        if (pose is { } given)
            copy.Transform.SetPositionAndRotation(given.Position, given.Rotation);
        copy.RefreshActive();
        copier.TryCopy(original, out var result);
        return (T)result!;
    }

    /// <summary>Creates all objects and components first, so every reference inside the tree finds its copy.</summary>
    static SceneObject MakeTree(SceneObject original, ObjectCopier copier, List<(Component, Component)> pairs)
    {
        var copy = SceneObject.MakeCopyOf(original);
        copier.Add(original, copy);
        foreach (var component in original.Components)
        {
            if (component.IsDestroyed)
                continue;
            var to = component is Transform ? copy.Transform : copy.AttachNew(component.GetType());
            copier.Add(component, to);
            pairs.Add((component, to));
        }
        for (var i = 0; i < original.Transform.ChildCount; i++)
        {
            var child = original.Transform.GetChild(i);
            if (!child.IsDestroyed)
                MakeTree(child.SceneObject, copier, pairs).Transform.AttachTo(copy.Transform);
        }
        return copy;
    }

    /// <summary>Copies a material, a mesh or a settings object.</summary>
    static EngineObject CopyAsset(EngineObject original)
    {
        var type = original.GetType();
        var copy = (EngineObject)(
            type.GetConstructor(Type.EmptyTypes) is null ? RuntimeHelpers.GetUninitializedObject(type) : Activator.CreateInstance(type)!
        );
        copy.GiveNewNumber();
        var copier = new ObjectCopier();
        copier.Add(original, copy);
        copier.CopyFields(original, copy);
        copy.Name = original.Name + "(Clone)";
        return copy;
    }
}
