using System.Numerics;

namespace ZarnEngine;

/// <summary>Deep copies of object trees.</summary>
static class TreeCopier
{
    public static T Copy<T>(T original, Transform? parent, (Vector3 Position, Quaternion Rotation)? pose) where T : EngineObject =>
        throw new NotSupportedException("Copying objects comes with the next commit.");
}
