using System.Numerics;

namespace ZarnCharacter;

/// <summary>Somebody on foot. The empty record stands for nobody.</summary>
public readonly record struct Character(SceneObject? Object, CharacterMotor? Motor, BaseActor? Actor)
{
    public bool IsValid => Object;

    /// <summary>0..1 across and up the main camera's picture, metres before it; zero without a camera.</summary>
    public Vector3 ViewportPoint() => Object && Camera.Main is { } camera ? ViewportPoint(camera, Object.Transform.Position) : default;

    /// <summary>He is in the main camera's picture, or so much of it beyond its edge.</summary>
    /// <param name="height">Metres above his feet.</param>
    public bool IsInSight(float height, float margin)
    {
        if (!Object || Camera.Main is not { } camera)
            return false;
        var point = ViewportPoint(camera, Object.Transform.Position + new Vector3(0f, height, 0f));
        var aside = margin / camera.Aspect;
        return point.Z > 0f && point.X >= -aside && point.X <= 1f + aside && point.Y >= -margin && point.Y <= 1f + margin;
    }

    /// <summary>His feet or the top of his head are.</summary>
    public bool IsAnyInSight(float margin) => IsInSight(0f, margin) || IsInSight(Motor ? Motor.CurrentHeight : 0f, margin);

    static Vector3 ViewportPoint(Camera camera, Vector3 point)
    {
        var pixels = camera.WorldToScreen(point);
        return new(pixels.X / Screen.Width, pixels.Y / Screen.Height, pixels.Z);
    }
}
