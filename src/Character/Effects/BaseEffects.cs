using System.Collections;
using System.Numerics;

namespace ZarnCharacter;

/// <summary>Base class for components that show effects in response to events.</summary>
public abstract class BaseEffects : Component
{
    protected static void Instantiate(SceneObject? template, Vector3 position)
    {
        if (template)
            EffectPool.Take(template, position, Quaternion.Identity);
    }

    protected static void InstantiateLocal(SceneObject? template, Transform parent, Vector3 position, Quaternion rotation)
    {
        if (template)
            EffectPool.Take(template, position, rotation, parent);
    }

    protected void InstantiateIn(float delay, SceneObject? template, Vector3 position)
    {
        if (delay <= 0f)
            Instantiate(template, position);
        else if (template)
            StartRoutine(Later(delay, () => Instantiate(template, position)));
    }

    protected void InstantiateLocallyIn(float delay, SceneObject? template, Transform parent, Vector3 position, Quaternion rotation)
    {
        if (delay <= 0f)
            InstantiateLocal(template, parent, position, rotation);
        else if (template)
            StartRoutine(Later(delay, () => InstantiateLocal(template, parent, position, rotation)));
    }

    /// <summary>Removes all active effects of a template.</summary>
    protected static void Disable(SceneObject? template) => EffectPool.ReturnAll(template);

    static IEnumerator Later(float seconds, Action show)
    {
        yield return Wait.Seconds(seconds);
        show();
    }

    protected override void OnLateFrame() => EffectPool.Age();

    protected override void OnDisabled() => StopAllRoutines();
}
