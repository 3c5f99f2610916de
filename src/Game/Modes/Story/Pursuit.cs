using System.Numerics;
using Rigwork.AI;

namespace ZarnStudios;

/// <summary>
/// A police car of a mission that doesn't give up: shaken off or wedged, it finds the player's track again after a while.
/// </summary>
public sealed class Pursuit : Component
{
    /// <summary>Metres to the player from which it counts as shaken off, and those behind him at which it turns up again.</summary>
    const float LostFrom = 90f,
        ComesAt = 48f;

    /// <summary>Seconds that a police car needs to find the player's track again.</summary>
    public float seconds;

    [Runtime]
    float lost;

    /// <summary>He hasn't come by where it waited: it is on his track as soon as he has left one.</summary>
    public void FindHim() => lost = seconds;

    /// <summary>He has got away: they lose him, and their sirens grow faint.</summary>
    void FadeAway()
    {
        const float seconds = 7f;
        if (Car.sirenAS is { } siren)
            siren.Volume = MathF.Max(siren.Volume - Time.Delta / seconds, 0f);
        if (!StoryModeManager.IsAtWheelOnly)
            Car.target = null;
    }

    SimpleAICar Car => GetComponent<SimpleAICar>()!;

    protected override void OnFrame()
    {
        if (StoryModeManager.Instance is { IsDestroyed: false, Step: MissionStep.Won })
            FadeAway();
        if (!Car.Enabled || !Car.target || StoryModeManager.Instance is not { IsDestroyed: false, Step: MissionStep.Chased })
            return;
        lost = Vector3.Distance(Car.target.Position, Transform.Position) > LostFrom ? lost + Time.Delta : 0f;
        if (lost > seconds && Car.Rejoin(ComesAt))
            lost = 0f;
    }
}
