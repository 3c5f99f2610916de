using System.Numerics;

namespace ZarnEngine;

/// <summary>
/// Circles what it follows, by two axes that the game and the player's pointer turn. It comes closer where a wall or
/// another thing would stand between them.
/// </summary>
public sealed class OrbitCamera : VirtualCamera
{
    /// <summary>Degrees a second with the stick fully aside, and for a drag over the height of the window.</summary>
    const float StickSpeed = 110f,
        DragDegrees = 160f;
    const float StickDeadZone = 0.15f;

    /// <summary>Degrees around the followed thing; 0 is behind it, 90 on its left.</summary>
    public float Horizontal { get; set; }

    /// <summary>Degrees above the horizon.</summary>
    public float Vertical { get; set; }

    /// <summary>Least and most; all the way round while they are equal.</summary>
    public Vector2 HorizontalRange { get; set; }
    public Vector2 VerticalRange { get; set; } = new(-5f, 80f);

    /// <summary>Metres.</summary>
    public float Distance { get; set; } = 6f;

    /// <summary>Within this distance nothing stands in the way: the followed thing itself reaches so far.</summary>
    public float LeastDistance { get; set; } = 1f;

    /// <summary>Kept free around the camera, metres. 0 looks out for nothing.</summary>
    public float Radius { get; set; } = 0.25f;

    /// <summary>What it doesn't pass through.</summary>
    public int ObstacleMask { get; set; } = Layers.All;

    /// <summary>The pointer, pressed beside the interface, and the right stick turn it.</summary>
    public bool TakesInput { get; set; }

    /// <summary>Turns by itself, to and fro between the ends of its range.</summary>
    public float DegreesPerSecond { get; set; }

    [Runtime]
    bool isDragged;

    [Runtime]
    Vector3 focus;

    /// <summary>Both axes as shown, gliding after their values.</summary>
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

        focus = Vector3.Lerp(focus, followed.TransformPoint(FollowOffset), ShareOfWay(MoveDamping));
        angles = Vector2.Lerp(angles, new(Horizontal, Vertical), ShareOfWay(TurnDamping));
        var heading = followed.Forward;
        var yaw = MathF.Atan2(heading.X, heading.Z) * 180f / MathF.PI + angles.X;
        var backwards = -Vector3.Transform(Vector3.UnitZ, Rotations.FromEuler(angles.Y, yaw, 0f));

        // In at once, or it would look through the wall for a moment; out again gently.
        var free = FreeDistance(backwards);
        distance = free < distance ? free : float.Lerp(distance, free, ShareOfWay(MoveDamping));
        Transform.Position = focus + backwards * distance;
        Transform.LookAt(focus);
    }

    float FreeDistance(Vector3 backwards)
    {
        if (Radius <= 0f || Distance <= LeastDistance)
            return Distance;
        return Physics.SphereCast(focus + backwards * LeastDistance, Radius, backwards, out var hit, Distance - LeastDistance, ObstacleMask)
            ? LeastDistance + hit.Distance
            : Distance;
    }

    void ReadInput()
    {
        var input = Game.Current.Input;
        var button = input[MouseButton.Left];
        // The way to where it went down is no drag.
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
        // As if the hand moved the thing itself.
        Horizontal += turn.X;
        Vertical -= turn.Y;
    }
}
