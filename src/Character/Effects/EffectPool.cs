using System.Numerics;

namespace ZarnCharacter;

/// <summary>
/// Flashes, shells, steps, bullets: what appears many times a second for a moment. Nothing is destroyed; each template's objects are
/// used again.
/// </summary>
public static class EffectPool
{
    /// <summary>Seconds that an effect is seen.</summary>
    const float LongestAge = 3f;

    sealed class InstanceStorage
    {
        public readonly List<Instance> Active = [];
        public readonly List<SceneObject> Old = [];
    }

    record struct Instance(SceneObject Object, float Age);

    static readonly Dictionary<SceneObject, InstanceStorage> instanceMap = [];
    static readonly List<InstanceStorage> instances = [];
    static int frame = -1;

    /// <summary>At a place of the world, or under a parent and relative to it.</summary>
    public static SceneObject Take(SceneObject template, Vector3 position, Quaternion rotation, Transform? parent = null)
    {
        if (!instanceMap.TryGetValue(template, out var storage))
        {
            instanceMap.Add(template, storage = new());
            instances.Add(storage);
        }
        // A new one is active at once, and what it throws up starts where it stands then.
        var effect = Rested(storage)
            ?? (
                parent is null
                    ? SceneObject.Instantiate(template, position, rotation)
                    : SceneObject.Instantiate(template, parent.TransformPoint(position), parent.Rotation * rotation, parent)
            );
        if (!ReferenceEquals(effect.Transform.Parent, parent))
            effect.Transform.SetParent(parent, keepWorldPose: false);
        (effect.Transform.LocalPosition, effect.Transform.LocalRotation) = (position, rotation);
        effect.SetActive(true);
        storage.Active.Add(new(effect, 0f));
        return effect;
    }

    /// <summary>Those that went with their parent or scene are passed over.</summary>
    static SceneObject? Rested(InstanceStorage storage)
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

    /// <summary>Before its time: it has done what it was there for.</summary>
    public static void Return(SceneObject effect)
    {
        foreach (var storage in instances)
            for (var i = 0; i < storage.Active.Count; i++)
                if (ReferenceEquals(storage.Active[i].Object, effect))
                {
                    Rest(storage, i);
                    return;
                }
    }

    /// <summary>All that are seen of a template.</summary>
    public static void ReturnAll(SceneObject? template)
    {
        if (template is null || !instanceMap.TryGetValue(template, out var storage))
            return;
        for (var i = storage.Active.Count - 1; i >= 0; i--)
            Rest(storage, i);
        storage.Old.RemoveAll(static one => !one);
    }

    /// <summary>Once a frame, however many ask for it.</summary>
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
                if (!one.Object || one.Age >= LongestAge)
                    Rest(storage, i);
                else
                    storage.Active[i] = one;
            }
            for (var i = storage.Old.Count - 1; i >= 0; i--)
                if (!storage.Old[i])
                    storage.Old.RemoveAt(i);
        }
    }

    static void Rest(InstanceStorage storage, int place)
    {
        var effect = storage.Active[place].Object;
        storage.Active.RemoveAt(place);
        if (!effect)
            return;
        effect.SetActive(false);
        storage.Old.Add(effect);
    }
}
