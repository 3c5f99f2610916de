using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Orbits the followed target. Both the game and the player can turn the camera, and it moves closer when an obstacle would block the view.
/// </summary>
public sealed class OrbitCamera : VirtualCamera
{
    /// <summary>Turning speed with the gamepad's stick fully deflected, in degrees per second.</summary>
    const float StickSpeed = 110f;

    /// <summary>Degrees turned by a drag across the full height of the window.</summary>
    const float DragDegrees = 160f;

    const float StickDeadZone = 0.15f;

    /// <summary>Angle around the target, in degrees: 0 is behind it, 90 on its left.</summary>
    public float Horizontal { get; set; }

    /// <summary>Angle above the horizon, in degrees.</summary>
    public float Vertical { get; set; }

    /// <summary>Minimum and maximum of <see cref="Horizontal"/>. Unlimited while they are equal.</summary>
    public Vector2 HorizontalRange { get; set; }

    /// <summary>Minimum and maximum of <see cref="Vertical"/>.</summary>
    public Vector2 VerticalRange { get; set; } = new(-5f, 80f);

    /// <summary>Distance to the target, in meters.</summary>
    public float Distance { get; set; } = 6f;

    /// <summary>Obstacles closer to the target than this, in meters, are ignored: they are part of the target itself.</summary>
    public float MinDistance { get; set; } = 1f;

    /// <summary>Clearance around the camera, in meters. If it's 0, the camera ignores obstacles.</summary>
    public float Radius { get; set; } = 0.25f;

    /// <summary>Layers that the camera doesn't pass through.</summary>
    public int ObstacleMask { get; set; } = Layers.All;

    /// <summary>Whether the player can turn the camera, with the gamepad's right stick or by dragging outside the interface.</summary>
    public bool TakesInput { get; set; }

    /// <summary>Speed of the automatic rotation. It reverses at the ends of <see cref="HorizontalRange"/>.</summary>
    public float DegreesPerSecond { get; set; }

    [Runtime]
    bool isDragged;

    [Runtime]
    Vector3 focus;

    /// <summary>Current horizontal and vertical angle, which ease toward their target values.</summary>
    [Runtime]
    Vector2 angles;

    [Runtime]
    float distance;

    protected override void Move()
    {
        if (Followed is not { } followed)
            return;
        if (TakesInput)
            ReadInput();
        Horizontal += DegreesPerSecond * Time.Delta;
        if (HorizontalRange.X < HorizontalRange.Y)
        {
            if (Horizontal <= HorizontalRange.X || Horizontal >= HorizontalRange.Y)
                DegreesPerSecond = MathF.CopySign(DegreesPerSecond, HorizontalRange.X - Horizontal >= 0f ? 1f : -1f);
            Horizontal = Math.Clamp(Horizontal, HorizontalRange.X, HorizontalRange.Y);
        }
        Vertical = Math.Clamp(Vertical, VerticalRange.X, VerticalRange.Y);

        focus = Vector3.Lerp(focus, followed.TransformPoint(FollowOffset), SmoothingFactor(MoveDamping));
        angles = Vector2.Lerp(angles, new(Horizontal, Vertical), SmoothingFactor(TurnDamping));
        var heading = followed.Forward;
        var yaw = MathF.Atan2(heading.X, heading.Z) * 180f / MathF.PI + angles.X;
        var backward = -Vector3.Transform(Vector3.UnitZ, Rotations.FromEuler(angles.Y, yaw, 0f));

        // Move in at once, so that the camera never looks through a wall, but ease back out.
        var free = FreeDistance(backward);
        distance = free < distance ? free : float.Lerp(distance, free, SmoothingFactor(MoveDamping));
        Transform.Position = focus + backward * distance;
        Transform.LookAt(focus);
    }

    float FreeDistance(Vector3 backward)
    {
        if (Radius <= 0f || Distance <= MinDistance)
            return Distance;
        return Physics.SphereCast(focus + backward * MinDistance, Radius, backward, out var hit, Distance - MinDistance, ObstacleMask)
            ? MinDistance + hit.Distance
            : Distance;
    }

    void ReadInput()
    {
        var input = Game.Current.Input;
        var button = input[MouseButton.Left];
        // Movement before the press isn't part of the drag.
        var turn = isDragged && button.IsHeld ? input.PointerDelta * (DragDegrees / Screen.Height) : Vector2.Zero;
        isDragged = button.IsHeld && (isDragged || button.WentDown && !Game.Current.Interface.IsPointerOver);
        foreach (var gamepad in input.Gamepads)
        {
            var stick = new Vector2(
                gamepad[GamepadControl.RightStickRight].Value - gamepad[GamepadControl.RightStickLeft].Value,
                gamepad[GamepadControl.RightStickUp].Value - gamepad[GamepadControl.RightStickDown].Value
            );
            if (stick.Length() > StickDeadZone)
                turn -= stick * (StickSpeed * Time.UnscaledDelta);
        }
        // The target turns with the pointer, as if the player had grabbed it.
        Horizontal += turn.X;
        Vertical -= turn.Y;
    }
}
