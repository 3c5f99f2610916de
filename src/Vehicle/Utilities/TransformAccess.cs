namespace Utilities;

public static partial class Utility
{
    /// <summary>A transform as it stood when this was made; all zero for a missing one.</summary>
    public readonly struct TransformAccess
    {
        public readonly bool isCreated;
        public readonly Vector3 position,
            localPosition,
            eulerAngles,
            localEulerAngles,
            localScale,
            lossyScale,
            forward,
            right,
            up;
        public readonly Quaternion rotation,
            localRotation;
        public readonly Matrix4x4 localToWorldMatrix,
            worldToLocalMatrix;

        public TransformAccess(Transform? transform)
        {
            if (!transform)
                return;
            isCreated = true;
            (position, rotation, lossyScale) = (transform.Position, transform.Rotation, transform.LossyScale);
            (localPosition, localRotation, localScale) = (transform.LocalPosition, transform.LocalRotation, transform.LocalScale);
            (eulerAngles, localEulerAngles) = (transform.EulerAngles, transform.LocalEulerAngles);
            (forward, right, up) = (transform.Forward, transform.Right, transform.Up);
            localToWorldMatrix = transform.LocalToWorld;
            Matrix4x4.Invert(localToWorldMatrix, out worldToLocalMatrix);
        }

        public static implicit operator TransformAccess(Transform? transform) => new(transform);
    }
}
