using System.Numerics;
using Rigwork.AI;
using Rigwork.Base;
using static ZarnTrials.Thumbs;

namespace ZarnTrials;

/// <remarks>What a player with a touch screen does at the wheel and on foot: both thumbs are busy, and a third finger presses buttons.</remarks>
sealed partial class Newcomer
{
    /// <summary>Seconds between two decisions of a player who follows the road or walks to the goal.</summary>
    const float DecisionSeconds = 0.12f;

    /// <summary>Angle of the on-screen steering wheel at full lock, in degrees.</summary>
    const float FullLock = 110f;

    /// <summary>Distance of the thumb from the center of the on-screen steering wheel, in canvas units.</summary>
    const float RimRadius = 110f;

    /// <summary>Distance to an enemy, in meters, within which the player shoots.</summary>
    const float ShootingDistance = 15f;

    /// <summary>Steering, from 0 to 1, above which the player presses an arrow.</summary>
    const float ArrowThreshold = 0.15f;

    static readonly string[] PedalPads = ["Throttle", "Throttle", "Throttle", "Brake", "Handbrake", "Gear up", "Gear down"];

    /// <summary>Whether the player uses a touch screen instead of mouse, keys, and gamepad. This is the case for one seed in four.</summary>
    readonly bool isByTouch;

    readonly Thumbs thumbs;
    readonly NavigationPath footpath = new();

    /// <summary>Moves both thumbs at random, and now and then presses a button in sight with another finger.</summary>
    void PlayWithThumbs()
    {
        var isDriving = IsFigureSet("driving");
        if (Chance(0.2))
            thumbs.Lift(PickRandom<Side>([Side.Left, Side.Right]));
        if (!isDriving)
        {
            PushPad(Side.Left, RandomDirection());
            if (Chance(0.3))
                PushPad(Side.Right, RandomDirection());
        }
        else
        {
            Steer(2f * random.NextSingle() - 1f);
            thumbs.Put(Side.Right, PickRandom(PedalPads));
        }
        Wait(random.NextSingle() * (isDriving ? 2f : 1f));
        if (Chance(0.3))
            PressRandom();
    }

    /// <summary>Follows the road, or walks to the goal of the mission, for a moment.</summary>
    void HeadForGoal()
    {
        if (ToolkitBehaviour.Manager.Alive()?.PlayerVehicle.Alive() is { AI: VehicleAIPathFollower { path: { IsValid: true } path } } car)
        {
            var (steer, pedal) = RoadSense.Follow(car, path);
            Steer(steer);
            if (pedal == 0)
                thumbs.Lift(Side.Right);
            else if (!thumbs.Put(Side.Right, pedal > 0 ? "Throttle" : "Brake"))
                Touch(); // The controls appear with the first touch.
        }
        else if (IsFigureSet("atCar"))
        {
            thumbs.Lift();
            Do("choose \"Drive\" touch");
            Wait(4f);
        }
        else if (Characters.MainPlayer is { Actor: Actor walker, Motor: { } motor } player && MobileCamera.Instance.Alive() is { } camera)
        {
            if (
                StoryPeople.FindGoal(walker) is { } goal
                && Navigation.FindPath(motor.Transform.Position, goal, footpath)
                && footpath.Corners is [_, var next, ..]
            )
                PushPad(Side.Left, OnScreen(next));
            if (FindEnemy(player) is { } enemy)
                PushPad(Side.Right, OnScreen(enemy));
            else
                thumbs.Lift(Side.Right);

            Vector2 OnScreen(Vector3 position)
            {
                var offset = position - motor.Transform.Position;
                return Vector2.Normalize(new(Vector3.Dot(offset, camera.Right), Vector3.Dot(offset, camera.Forward)));
            }
        }
        Wait(DecisionSeconds);
    }

    /// <summary>Turns the on-screen wheel, or holds an arrow, depending on the player's settings.</summary>
    void Steer(float steer)
    {
        if (game.Interface.FindClickPoint("Steering wheel", out _) is { } hub)
        {
            // The thumb takes the wheel at the top, and turns it from there.
            var angle = thumbs.IsDown(Side.Left) ? steer * FullLock * MathF.PI / 180f : 0f;
            thumbs.Put(Side.Left, hub + RimRadius * Scale * new Vector2(MathF.Sin(angle), MathF.Cos(angle)));
        }
        else if (MathF.Abs(steer) < ArrowThreshold || !thumbs.Put(Side.Left, steer < 0f ? "Steer left" : "Steer right"))
            thumbs.Lift(Side.Left);
    }

    /// <summary>Holds a pad for players on foot in a direction, right and up on the screen.</summary>
    void PushPad(Side side, Vector2 direction)
    {
        const float push = 0.12f; // As a share of the window's height; enough to run or fire.
        var center = Scale * (side == Side.Left ? new Vector2(445f, 205f) : new Vector2(-205f, 205f));
        if (side == Side.Right)
            center.X += game.Drawing.Width;
        // The pad takes the place where the thumb comes down as its center.
        thumbs.Put(side, thumbs.IsDown(side) ? center + push * game.Drawing.Height * direction : center);
    }

    /// <summary>Pixels per canvas unit.</summary>
    float Scale => MathF.Min(game.Drawing.Width / 1920f, game.Drawing.Height / 1080f);

    Vector2 RandomDirection()
    {
        var angle = random.NextSingle() * MathF.Tau;
        return new(MathF.Sin(angle), MathF.Cos(angle));
    }

    static Vector3? FindEnemy(Character player)
    {
        foreach (var other in Characters.AllAlive)
            if (
                AIUtil.CompareTeams(player.Actor, other.Actor, ActorTeam.Enemy)
                && Vector3.Distance(other.Motor!.Transform.Position, player.Motor!.Transform.Position) < ShootingDistance
            )
                return other.Motor.Transform.Position;
        return null;
    }
}
