using System.Numerics;

namespace ZarnCharacter;

/// <summary>A character on foot. The default value means no character.</summary>
public readonly record struct Character(SceneObject? Object, CharacterMotor? Motor, BaseActor? Actor)
{
    public bool IsValid => Object;

    /// <summary>
    /// Position in the main camera's viewport: X and Y range from 0 at the lower left to 1 at the upper right, Z is the distance in front
    /// of the camera, in meters. Returns zero if there is no camera.
    /// </summary>
    public Vector3 ViewportPoint() => Object && Camera.Main is { } camera ? ViewportPoint(camera, Object.Transform.Position) : default;

    /// <summary>Whether the character is in the main camera's viewport.</summary>
    /// <param name="height">Height of the tested point above the feet, in meters.</param>
    /// <param name="margin">How far outside of the viewport the point may be, as a share of the viewport's height.</param>
    public bool IsInSight(float height, float margin)
    {
        if (!Object || Camera.Main is not { } camera)
            return false;
        var point = ViewportPoint(camera, Object.Transform.Position + new Vector3(0f, height, 0f));
        var aside = margin / camera.Aspect;
        return point.Z > 0f && point.X >= -aside && point.X <= 1f + aside && point.Y >= -margin && point.Y <= 1f + margin;
    }

    /// <summary>Whether the feet or the top of the head are in sight.</summary>
    public bool IsAnyInSight(float margin) => IsInSight(0f, margin) || IsInSight(Motor ? Motor.CurrentHeight : 0f, margin);

    static Vector3 ViewportPoint(Camera camera, Vector3 point)
    {
        var pixels = camera.WorldToScreen(point);
        return new(pixels.X / Screen.Width, pixels.Y / Screen.Height, pixels.Z);
    }
}
