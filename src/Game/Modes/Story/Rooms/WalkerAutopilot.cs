using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// Plays the player's character on foot: goes where the mission leads and fights whoever is in the way, with the same AI as the enemies.
/// </summary>
public sealed class WalkerAutopilot : Component
{
    /// <summary>Aiming error, in degrees. About 60 of 100 shots hit across a room.</summary>
    const float Error = 3f;

    /// <summary>Seconds before the character opens fire.</summary>
    const float Reaction = 0.5f;

    /// <summary>Seconds behind cover between two bursts.</summary>
    const float Ducks = 1.2f;

    /// <summary>Seconds of firing from cover.</summary>
    const float Rises = 2f;

    /// <summary>Distance, in meters, within which the character notices the impact of a shot.</summary>
    const float HitRange = 2f;

    /// <summary>Seconds without a trace of an enemy after which the character forgets about it.</summary>
    const float ForgetsAfter = 4f;

    /// <summary>Seconds without seeing the enemy after which the character moves on.</summary>
    const float MoveOnSeconds = 5f;

    /// <summary>
    /// Time at full health without getting nearer to the goal, in seconds, after which the character stops hiding and runs to the goal.
    /// </summary>
    const float MaxHidingSeconds = 25f;

    /// <summary>Seconds for which the character runs to the goal and ignores all enemies.</summary>
    const float RushSeconds = 5f;

    /// <summary>Decrease in the distance to the goal, in meters, that counts as progress.</summary>
    const float Progress = 3f;

    /// <summary>Increase in the distance to the goal, in meters, which means that the mission has a new goal.</summary>
    const float Elsewhere = 15f;

    /// <summary>Distance to the car, in meters, within which the character walks straight to it.</summary>
    const float StraightWay = 12f;

    /// <summary>Seconds between two checks of where the mission leads.</summary>
    const float LookInterval = 0.5f;

    /// <summary>Maximum speed at which the camera turns, in degrees per second.</summary>
    const float MaxLookSpeed = 150f;

    /// <summary>Speed at which the camera turns, as a share of the remaining angle per second.</summary>
    const float LookShare = 2.5f;

    /// <summary>Seconds that the character stops to look at the freed friend.</summary>
    const float GreetingSeconds = 2.4f;

    /// <summary>Downward angle of the camera, in degrees.</summary>
    const float LookPitch = 10f;

    [Runtime]
    readonly List<Component> behaviors = [];

    [Runtime]
    FighterBrain brain = null!;

    [Runtime]
    AIFire fire = null!;

    [Runtime]
    Component[] senses = [];

    [Runtime]
    float wait;

    [Runtime]
    float unseen;

    [Runtime]
    float greeting;

    [Runtime]
    float hiding;

    [Runtime]
    float rushing;

    [Runtime]
    float minDistance;

    protected override void OnEnabled()
    {
        var eyes = AddBehavior<AISight>();
        AddBehavior<AIMovement>();
        AddBehavior<AICover>();
        AddBehavior<AIAim>(static a => (a.AccuracyError, a.SurpriseError) = (Error, 0f));
        fire = AddBehavior<AIFire>(static f =>
        {
            f.ReactionTime = Reaction;
            f.Bursts.Wait = 0.2f;
            f.Bursts.Duration = 1.5f;
            f.CoverBursts.Wait = Ducks;
            f.CoverBursts.Duration = Rises;
        });
        AddBehavior<AIInvestigation>();
        AddBehavior<AIForget>(static f => f.Duration = ForgetsAfter);
        brain = AddBehavior<FighterBrain>(static b => b.Grenades.GrenadeCount = 0);
        senses = [eyes, AddBehavior<HitAlerts>(static a => a.Range = HitRange), AddBehavior<AIListener>()];
    }

    protected override void OnDisabled()
    {
        foreach (var behavior in behaviors)
            Destroy(behavior);
        behaviors.Clear();
        if (GetComponent<Actor>() is { } figure)
            figure.InputStopMoving();
    }

    T AddBehavior<T>(Action<T>? setUp = null)
        where T : Component, new()
    {
        var behavior = SceneObject.AddComponent(setUp);
        behaviors.Add(behavior);
        return behavior;
    }

    protected override void OnFrame()
    {
        if (GetComponent<Actor>() is not { IsAlive: true } figure || GetComponent<Player>() is { IsChangingSeat: true })
            return;
        var friend = greeting < GreetingSeconds ? StoryPeople.FindFriend() : null;
        LookAt(friend ? friend.Transform.Position - Transform.Position : Transform.Forward);
        if (friend)
        {
            greeting += Time.Delta;
            figure.InputStopMoving();
            return;
        }
        if (CharacterGPPanel.Instance is { IsActiveAndEnabled: true, driveCarButton.SceneObject.ActiveSelf: true } panel)
        {
            if ((wait -= Time.Delta) > 0f)
                return;
            wait = SeatPath.Seconds;
            panel.driveCarButton.Click();
            return;
        }
        if (!HasLoadedGun(figure) || IsTiredOfHiding(figure))
            RushToGoal();
        unseen = brain.IsAlerted && !brain.CanSeeTheThreat ? unseen + Time.Delta : 0f;
        if (unseen > MoveOnSeconds)
            brain.Message("ToForget");
        if (brain.IsAlerted)
            return;
        if (!figure.IsWalking && StoryPeople.FindCar() is { } car && Vector3.Distance(car, Transform.Position) < StraightWay)
        {
            // No path leads across a roadway.
            figure.InputMovement(new(Vector3.Normalize((car - Transform.Position) with { Y = 0f }), 1f));
            return;
        }
        if ((wait -= Time.Delta) > 0f)
            return;
        wait = LookInterval;
        if (StoryPeople.FindGoal(figure) is not { } goal)
            return;
        brain.Message("ToRunTo", goal);
        brain.Message("ToFaceWalkDirection");
    }

    /// <summary>Returns whether the character should stop hiding. Two characters who hide from each other could go on forever.</summary>
    bool IsTiredOfHiding(Actor figure)
    {
        if (rushing > 0f && (rushing -= Time.Delta) <= 0f)
            Notice(true);
        var left = StoryPeople.FindGoal(figure) is { } goal ? Vector3.Distance(goal, Transform.Position) : 0f;
        // Restart the timer after some progress, or when the mission now leads somewhere else.
        if (MathF.Abs(left - minDistance) > Progress && (left < minDistance || left > minDistance + Elsewhere))
        {
            minDistance = left;
            hiding = 0f;
        }
        // A wounded character has reason to hide.
        hiding = GetComponent<CharacterHealth>() is { } health && health.Health >= health.MaxHealth ? hiding + Time.Delta : 0f;
        if (hiding < MaxHidingSeconds)
            return false;
        hiding = 0f;
        return true;
    }

    void RushToGoal()
    {
        rushing = RushSeconds;
        Notice(false);
        if (brain.IsAlerted)
            brain.Message("ToForget");
    }

    void Notice(bool on)
    {
        foreach (var sense in senses)
            sense.Enabled = on;
    }

    /// <summary>Turns the camera toward a direction, a bit each frame.</summary>
    void LookAt(Vector3 direction)
    {
        if (GetComponent<ThirdPersonInput>()?.Camera.Alive() is not { } camera)
            return;
        var away = Util.AngleBetween(camera.Yaw, Util.HorizontalAngle(direction));
        camera.Turn(Math.Clamp(away * LookShare, -MaxLookSpeed, MaxLookSpeed) * Time.Delta, (LookPitch - camera.Pitch) * Time.Delta);
    }

    /// <summary>Returns whether any weapon has a bullet left, and draws that weapon if the current one is empty.</summary>
    bool HasLoadedGun(Actor figure)
    {
        if (figure.Motor is not { } motor)
            return false;
        var loaded = Array.FindLast(motor.Weapons, static weapon => weapon.Gun is { TotalBulletsLeft: > 0 }).Gun;
        if (loaded && motor.EquippedWeapon.Gun is { TotalBulletsLeft: 0 })
        {
            fire.AutoFindType = loaded.Type;
            fire.ToArm();
        }
        return loaded;
    }
}
