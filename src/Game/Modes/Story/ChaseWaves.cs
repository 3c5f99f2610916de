using System.Numerics;
using Rigwork.AI;

namespace ZarnStudios;

/// <summary>
/// Police press on together, and then fall back for a while. What a wave costs the player is time with them at his bumper, however fast his
/// car is: so a slow one has its chance, and a fast one isn't safe.
/// </summary>
public sealed class ChaseWaves : Component
{
    /// <summary>Times his speed, to get there.</summary>
    const float Haste = 1.16f;

    /// <summary>Share by which waves differ in length.</summary>
    const float Differs = 0.6f;

    /// <summary>Seconds beside him, from one such visit to the next, and the head start that he keeps.</summary>
    const float LevelSeconds = 4f,
        LevelPause = 9f,
        LeastHeadStart = 0.55f;

    /// <summary>Metres between the middles of both cars, and of straight street that it needs: to come, and to stay.</summary>
    const float LevelAside = 3.6f,
        StraightToCome = 170f,
        StraightToStay = 55f;

    /// <summary>Metres that it comes farther than he is: then it is in his picture from bonnet to boot.</summary>
    const float LevelAhead = 1.5f;

    [Authored]
    public SimpleAICar[] cars = [];

    [Authored]
    public MissionLevel level = null!;

    /// <summary>Seconds of this wave, or of the rest after it.</summary>
    [Runtime]
    float left;

    [Runtime]
    bool isPressing,
        isOver;

    /// <summary>One has drawn level, or is about to.</summary>
    [Runtime]
    SimpleAICar? beside;

    [Runtime]
    float levelLeft,
        levelPause = LevelPause / 2f;

    protected override void OnEnabled() => Press(true);

    /// <summary>From now on they keep so many metres, and no wave comes any more.</summary>
    public void CallOff(float metres)
    {
        isOver = true;
        Keep(metres);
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
        // They have to reach him first.
        if (isPressing && chase.FindClosestPolice() > Chase.CatchDistance)
            return;
        left -= Time.Delta;
        if (left <= 0f)
            Press(!isPressing);
    }

    /// <summary>Who flees sees who is after him. It costs him no more than the head start that he has: only then one comes.</summary>
    void DrawLevel(Chase chase)
    {
        if (beside)
        {
            var isNear = Vector3.Distance(beside.Transform.Position, Chase.Car!.Transform.Position) < Chase.CatchDistance;
            if (isNear)
                levelLeft -= Time.Delta;
            if (!isOver && levelLeft > 0f && chase.evaded > LeastHeadStart && IsStraight(StraightToStay))
                return;
            // Back first, then behind him: else it would push him off the road.
            beside.levelAhead = -level.RestDistance;
            if (isNear)
                return;
            (beside.levelAside, beside, levelPause) = (0f, null, LevelPause);
            return;
        }
        if (isOver || (levelPause -= Time.Delta) > 0f || chase.evaded < 1f || !IsStraight(StraightToCome))
            return;
        beside = chase.Closest;
        if (beside)
            (beside.levelAside, beside.levelAhead, levelLeft) = (-LevelAside, LevelAhead, LevelSeconds);
    }

    static bool IsStraight(float metres) => EscapeWay.Instance.Alive()?.IsStraightAhead(Chase.Car!.Transform.Position, metres) is true;

    void Press(bool on)
    {
        isPressing = on;
        left = on ? level.WaveSeconds * (1f + Differs * (2f * Game.Random.NextSingle() - 1f)) : level.RestSeconds;
        Keep(on ? level.PoliceDistance : level.RestDistance);
    }

    void Keep(float metres)
    {
        foreach (var car in cars)
            if (car)
                (car.keptDistance, car.leastHaste) = (metres, metres < Chase.CatchDistance ? Haste : 1f);
    }
}
