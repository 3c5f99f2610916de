using Rigwork.Core;

namespace ZarnWorld;

/// <summary>The blue and red flames of well-timed nitrous. Both are off at first.</summary>
public static class BoostFlames
{
    public static (SceneObject? Blue, SceneObject? Red) AddTo(Vehicle car) =>
        (
            DrivingEffects.AddBoostFlame(car, "Blue flame", new(0.2f, 0.45f, 1f)),
            DrivingEffects.AddBoostFlame(car, "Red flame", new(1f, 0.16f, 0.1f))
        );
}
