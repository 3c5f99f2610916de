using System.Numerics;

namespace ZarnCharacter;

/// <summary>
/// Pool of effects that appear often and briefly, such as muzzle flashes, shells, and bullets. Each template's objects are reused instead
/// of destroyed.
/// </summary>
public static class EffectPool
{
    /// <summary>Lifetime of an effect, in seconds.</summary>
    const float LifetimeSeconds = 3f;

    sealed class InstanceStorage
    {
        public readonly List<Instance> Active = [];
        public readonly List<SceneObject> Old = [];
    }

    record struct Instance(SceneObject Object, float Age);

    static readonly Dictionary<SceneObject, InstanceStorage> instanceMap = [];
    static readonly List<InstanceStorage> instances = [];
    static int frame = -1;

    /// <summary>Shows an effect, relative to its parent if there is one, otherwise in world space.</summary>
    public static SceneObject Take(SceneObject template, Vector3 position, Quaternion rotation, Transform? parent = null)
    {
        if (!instanceMap.TryGetValue(template, out var storage))
        {
            instanceMap.Add(template, storage = new());
            instances.Add(storage);
        }
        // Create a new effect at its final place: it is active at once, and its particles start from there.
        var effect = TakeUnused(storage)
            ?? (
                parent is null
                    ? SceneObject.Instantiate(template, position, rotation)
                    : SceneObject.Instantiate(template, parent.TransformPoint(position), parent.Rotation * rotation, parent)
            );
        if (!ReferenceEquals(effect.Transform.Parent, parent))
            effect.Transform.SetParent(parent, keepWorldPose: false);
        effect.Transform.LocalPosition = position;
        effect.Transform.LocalRotation = rotation;
        effect.SetActive(true);
        storage.Active.Add(new(effect, 0f));
        return effect;
    }

    /// <summary>Returns an unused object, skipping those that were destroyed with their parent or scene.</summary>
    static SceneObject? TakeUnused(InstanceStorage storage)
    {
        while (storage.Old.Count > 0)
        {
            var last = storage.Old[^1];
            storage.Old.RemoveAt(storage.Old.Count - 1);
            if (last)
                return last;
        }
        return null;
    }

    /// <summary>Returns an effect to the pool before its lifetime ends.</summary>
    public static void Return(SceneObject effect)
    {
        foreach (var storage in instances)
            for (var i = 0; i < storage.Active.Count; i++)
                if (ReferenceEquals(storage.Active[i].Object, effect))
                {
                    Deactivate(storage, i);
                    return;
                }
    }

    /// <summary>Returns all active effects of a template to the pool.</summary>
    public static void ReturnAll(SceneObject? template)
    {
        if (template is null || !instanceMap.TryGetValue(template, out var storage))
            return;
        for (var i = storage.Active.Count - 1; i >= 0; i--)
            Deactivate(storage, i);
        storage.Old.RemoveAll(static one => !one);
    }

    /// <summary>Advances all effects, once per frame, however many callers there are.</summary>
    public static void Age()
    {
        if (frame == Time.Frame)
            return;
        frame = Time.Frame;
        foreach (var storage in instances)
        {
            for (var i = storage.Active.Count - 1; i >= 0; i--)
            {
                var one = storage.Active[i];
                one.Age += Time.Delta;
                if (!one.Object || one.Age >= LifetimeSeconds)
                    Deactivate(storage, i);
                else
                    storage.Active[i] = one;
            }
            for (var i = storage.Old.Count - 1; i >= 0; i--)
                if (!storage.Old[i])
                    storage.Old.RemoveAt(i);
        }
    }

    static void Deactivate(InstanceStorage storage, int index)
    {
        var effect = storage.Active[index].Object;
        storage.Active.RemoveAt(index);
        if (!effect)
            return;
        effect.SetActive(false);
        storage.Old.Add(effect);
    }
}
