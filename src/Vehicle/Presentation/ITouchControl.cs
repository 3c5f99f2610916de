namespace Rigwork.UI;

/// <summary>An on-screen button or joystick that controls the car.</summary>
public interface ITouchControl
{
    float Value { get; }
    bool IsHeld { get; }
    bool WentDown { get; }
    bool WentUp { get; }
}
