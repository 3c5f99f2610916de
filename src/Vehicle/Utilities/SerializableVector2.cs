namespace Utilities;

public static partial class Utility
{
    /// <summary>A vector that is stored with named components.</summary>
    public readonly record struct SerializableVector2(float X, float Y)
    {
        public static implicit operator Vector2(SerializableVector2 vector) => new(vector.X, vector.Y);
    }
}
