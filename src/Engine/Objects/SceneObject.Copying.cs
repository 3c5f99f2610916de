using System.Numerics;

namespace ZarnEngine;

public sealed partial class SceneObject
{
    /// <summary>
    /// Copies an object, or a component with its whole object, and all below it. References inside the tree point
    /// into the copy, those outside stay shared, plain records are copied. The copy is named with "(Clone)".
    /// </summary>
    public static T Instantiate<T>(T original) where T : EngineObject => TreeCopier.Copy(original, null, null);
    /// <summary>Keeps the local pose under the parent.</summary>
    public static T Instantiate<T>(T original, Transform? parent) where T : EngineObject => TreeCopier.Copy(original, parent, null);
    /// <summary>At a pose in the world.</summary>
    public static T Instantiate<T>(T original, Vector3 position, Quaternion rotation, Transform? parent = null) where T : EngineObject =>
        TreeCopier.Copy(original, parent, (position, rotation));
}
