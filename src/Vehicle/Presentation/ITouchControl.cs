namespace Rigwork.UI;

/// <summary>A button or stick on the screen that controls the car.</summary>
public interface ITouchControl
{
    float Value { get; }
    bool IsHeld { get; }
    bool WentDown { get; }
    bool WentUp { get; }
}
