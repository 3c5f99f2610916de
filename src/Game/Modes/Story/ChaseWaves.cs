using System.Numerics;
using Rigwork.AI;

namespace ZarnStudios;

/// <summary>
/// Lets the police attack in waves, and fall back in between. During a wave, they stay close behind the player for a set time, whatever the
/// player's speed: a slow car has a chance, and a fast one isn't safe.
/// </summary>
public sealed class ChaseWaves : Component
{
    /// <summary>Minimum speed at which the police catch up during a wave, as a multiple of the player's speed.</summary>
    const float Haste = 1.16f;

    /// <summary>Maximum relative variation of a wave's length.</summary>
    const float Variation = 0.6f;

    /// <summary>Seconds that a police car drives beside the player.</summary>
    const float LevelSeconds = 4f;

    /// <summary>Pause, in seconds, before the next police car drives up beside the player.</summary>
    const float LevelPause = 9f;

    /// <summary>
    /// Value of <see cref="Chase.evaded"/>, the player's head start, below which the police car beside the player drops back.
    /// </summary>
    const float MinHeadStart = 0.55f;

    /// <summary>Lateral distance between the centers of the police car and the player's car, in meters.</summary>
    const float LevelAside = 3.6f;

    /// <summary>Length of straight road, in meters, that a police car needs to drive up beside the player.</summary>
    const float StraightToCome = 170f;

    /// <summary>Length of straight road, in meters, that a police car needs to stay beside the player.</summary>
    const float StraightToStay = 55f;

    /// <summary>How far ahead of the player's car the police car drives, in meters, so that it's fully in view.</summary>
    const float LevelAhead = 1.5f;

    [Authored]
    public SimpleAICar[] cars = [];

    [Authored]
    public MissionLevel level = null!;

    /// <summary>Remaining time of the current wave, or of the pause after it, in seconds.</summary>
    [Runtime]
    float secondsLeft;

    [Runtime]
    bool isPressing;

    [Runtime]
    bool isOver;

    /// <summary>The police car that was sent alongside the player, until it has dropped back.</summary>
    [Runtime]
    SimpleAICar? carBeside;

    [Runtime]
    float levelLeft;

    [Runtime]
    float levelPause = LevelPause / 2f;

    protected override void OnEnabled() => Press(true);

    /// <summary>Ends the waves for good. From now on, the police keep this distance, in meters.</summary>
    public void CallOff(float distance)
    {
        isOver = true;
        Keep(distance);
    }

    protected override void OnFrame()
    {
        if (
            StoryModeManager.Instance is not { IsDestroyed: false, Step: MissionStep.Chased }
            || !Chase.Car
            || GetComponent<Chase>() is not { } chase
        )
            return;
        DrawLevel(chase);
        if (isOver)
            return;
        // The wave's time runs only while the police are close.
        if (isPressing && chase.FindClosestPolice() > Chase.CatchDistance)
            return;
        secondsLeft -= Time.Delta;
        if (secondsLeft <= 0f)
            Press(!isPressing);
    }

    /// <summary>
    /// Sends a police car alongside the player, so that the pursuers can be seen. It comes only while the player has a full head start, and
    /// uses up only part of it.
    /// </summary>
    void DrawLevel(Chase chase)
    {
        if (carBeside)
        {
            var isNear = Vector3.Distance(carBeside.Transform.Position, Chase.Car!.Transform.Position) < Chase.CatchDistance;
            if (isNear)
                levelLeft -= Time.Delta;
            if (!isOver && levelLeft > 0f && chase.evaded > MinHeadStart && IsStraight(StraightToStay))
                return;
            // Fall back first, then move over. Otherwise the police car would push the player off the road.
            carBeside.levelAhead = -level.RestDistance;
            if (isNear)
                return;
            carBeside.levelAside = 0f;
            carBeside = null;
            levelPause = LevelPause;
            return;
        }
        if (isOver || (levelPause -= Time.Delta) > 0f || chase.evaded < 1f || !IsStraight(StraightToCome))
            return;
        carBeside = chase.Closest;
        if (carBeside)
        {
            carBeside.levelAside = -LevelAside;
            carBeside.levelAhead = LevelAhead;
            levelLeft = LevelSeconds;
        }
    }

    static bool IsStraight(float distance) =>
        EscapeRoute.Instance.Alive()?.IsStraightAhead(Chase.Car!.Transform.Position, distance) is true;

    void Press(bool on)
    {
        isPressing = on;
        secondsLeft = on ? level.WaveSeconds * (1f + Variation * (2f * Game.Random.NextSingle() - 1f)) : level.RestSeconds;
        Keep(on ? level.PoliceDistance : level.RestDistance);
    }

    void Keep(float distance)
    {
        foreach (var car in cars)
            if (car)
            {
                car.keptDistance = distance;
                car.minHaste = distance < Chase.CatchDistance ? Haste : 1f;
            }
    }
}
