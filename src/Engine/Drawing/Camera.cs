using System.Numerics;

namespace ZarnEngine;

/// <summary>Shows the world along its forward axis. Several cameras draw on top of each other, in the order of their depth.</summary>
public sealed class Camera : Component
{
    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView { get; set; } = 60f;

    /// <summary>
    /// Horizontal position of the camera's forward axis in the picture, from 0 for the center to 1 for the right edge. The picture is
    /// shifted without distortion.
    /// </summary>
    public float CenterShift { get; set; }

    public float Near { get; set; } = 0.1f;
    public float Far { get; set; } = 1000f;

    /// <summary>Cameras with a lower depth draw first.</summary>
    public float Depth { get; set; }

    public int LayerMask { get; set; } = Layers.AllButMap;

    /// <summary>
    /// Distance to the character or car that the camera follows, in meters. Anything <see cref="Mesh.Passable"/> that is much closer fades
    /// out. 0 for a camera that follows nothing.
    /// </summary>
    public float FollowDistance { get; set; }

    /// <summary>Texture to draw into instead of the window.</summary>
    public RenderTexture? Target { get; set; }

    public CameraBackground Background { get; set; }
    public Color BackgroundColor { get; set; } = new(0.2f, 0.3f, 0.5f);

    /// <summary>Half the height of the view, in meters, for an orthographic camera; 0 for a perspective camera.</summary>
    public float OrthographicSize { get; set; }

    /// <summary>
    /// Height of a glossy floor, if there is one. Everything above it is also drawn upside down, and shows through the transparent floor.
    /// </summary>
    public float? MirrorFloor { get; set; }

    /// <summary>Camera of the first active object with the tag "MainCamera".</summary>
    public static Camera? Main => SceneObject.FindWithTag("MainCamera") is { } found ? found.GetComponent<Camera>() : null;

    public float Aspect => Target ? (float)Target.Width / Target.Height : Screen.Width / (float)Screen.Height;

    /// <summary>Transforms the world to camera space (x right, y up, z forward), for row vectors.</summary>
    public Matrix4x4 View
    {
        get
        {
            var turn = Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(Transform.Rotation));
            return Matrix4x4.CreateTranslation(-Transform.Position) * turn;
        }
    }

    /// <summary>Transforms camera space to clip space, with a depth from -w to w.</summary>
    public Matrix4x4 Projection =>
        OrthographicSize > 0f
            ? Projections.Orthographic(OrthographicSize * Aspect, OrthographicSize, Near, Far)
            : Projections.Perspective(FieldOfView, Aspect, Near, Far, CenterShift);

    protected internal override void OnEnabled() => Game.Current.Drawing.Add(this);

    protected internal override void OnDisabled() => Game.Current.Drawing.Remove(this);

    /// <summary>
    /// Returns a position in pixels from the lower left of the picture. Z is the distance in front of the camera, negative behind it.
    /// </summary>
    public Vector3 WorldToScreen(Vector3 world)
    {
        var local = Vector3.Transform(world - Transform.Position, Quaternion.Inverse(Transform.Rotation));
        var half =
            OrthographicSize > 0f ? OrthographicSize : MathF.Tan(FieldOfView * MathF.PI / 360f) * MathF.Max(MathF.Abs(local.Z), 1e-5f);
        var (width, height) = Target ? (Target.Width, Target.Height) : (Screen.Width, Screen.Height);
        return new((local.X / (half * Aspect) + CenterShift + 1f) * 0.5f * width, (local.Y / half + 1f) * 0.5f * height, local.Z);
    }

    /// <summary>Returns the ray through a point of the picture, in pixels from the lower left.</summary>
    public (Vector3 Origin, Vector3 Direction) ScreenToRay(Vector2 point)
    {
        var (width, height) = Target ? (Target.Width, Target.Height) : (Screen.Width, Screen.Height);
        var (x, y) = (point.X / width * 2f - 1f, point.Y / height * 2f - 1f);
        if (OrthographicSize > 0f)
            return (Transform.TransformPoint(new(x * OrthographicSize * Aspect, y * OrthographicSize, 0f)), Transform.Forward);
        var half = MathF.Tan(FieldOfView * MathF.PI / 360f);
        return (Transform.Position, Transform.TransformDirection(Vector3.Normalize(new((x - CenterShift) * half * Aspect, y * half, 1f))));
    }
}
