namespace Utilities;

public static partial class Utility
{
    /// <summary>Snapshot of a transform. All values are zero if there is none.</summary>
    public readonly struct TransformAccess
    {
        public readonly bool isCreated;
        public readonly Vector3 position;
        public readonly Vector3 localPosition;
        public readonly Vector3 eulerAngles;
        public readonly Vector3 localEulerAngles;
        public readonly Vector3 localScale;
        public readonly Vector3 lossyScale;
        public readonly Vector3 forward;
        public readonly Vector3 right;
        public readonly Vector3 up;
        public readonly Quaternion rotation;
        public readonly Quaternion localRotation;
        public readonly Matrix4x4 localToWorldMatrix;
        public readonly Matrix4x4 worldToLocalMatrix;

        public TransformAccess(Transform? transform)
        {
            if (!transform)
                return;
            isCreated = true;
            position = transform.Position;
            rotation = transform.Rotation;
            lossyScale = transform.LossyScale;
            localPosition = transform.LocalPosition;
            localRotation = transform.LocalRotation;
            localScale = transform.LocalScale;
            eulerAngles = transform.EulerAngles;
            localEulerAngles = transform.LocalEulerAngles;
            forward = transform.Forward;
            right = transform.Right;
            up = transform.Up;
            localToWorldMatrix = transform.LocalToWorld;
            Matrix4x4.Invert(localToWorldMatrix, out worldToLocalMatrix);
        }

        public static implicit operator TransformAccess(Transform? transform) => new(transform);
    }
}
