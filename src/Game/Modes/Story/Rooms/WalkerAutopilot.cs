using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// Plays the player's part on foot: goes where the mission leads and fights whoever is in the way, with the wits of those whom he meets.
/// </summary>
public sealed class WalkerAutopilot : Component
{
    /// <summary>Degrees that his shots stray: about 60 of 100 hit across a room.</summary>
    const float Error = 3f;

    /// <summary>Seconds until he fires, behind his cover, and over it.</summary>
    const float Reaction = 0.5f,
        Ducks = 1.2f,
        Rises = 2f;

    /// <summary>Metres within which he feels that he was shot at.</summary>
    const float FeelsHits = 2f;

    /// <summary>Seconds without a trace after which he goes on.</summary>
    const float ForgetsAfter = 4f;

    /// <summary>Seconds of hiding from each other after which he goes on.</summary>
    const float GoesOnAfter = 5f;

    /// <summary>Seconds unhurt, and no nearer to his goal, after which he runs there, and so long he minds nobody.</summary>
    const float HidesFor = 25f,
        RushesFor = 5f;

    /// <summary>Metres that count as nearer, and those by which another goal is farther.</summary>
    const float Progress = 3f,
        Elsewhere = 15f;

    /// <summary>Metres to his car from which on he just goes there.</summary>
    const float StraightWay = 12f;

    /// <summary>Seconds between two looks at where the mission leads.</summary>
    const float LookInterval = 0.5f;

    /// <summary>Degrees a second that he turns his eyes at most, and the share of the way that he turns in one.</summary>
    const float FastestLook = 150f,
        LookShare = 2.5f;

    /// <summary>Seconds that he has for whom he has freed.</summary>
    const float Greets = 2.4f;

    /// <summary>Degrees downwards.</summary>
    const float LookPitch = 10f;

    [Runtime]
    readonly List<Component> thoughts = [];

    [Runtime]
    FighterBrain brain = null!;

    [Runtime]
    AIFire fire = null!;

    [Runtime]
    Component[] senses = [];

    [Runtime]
    float wait,
        unseen,
        greeting,
        hiding,
        rushing,
        least;

    protected override void OnEnabled()
    {
        var eyes = Think<AISight>();
        Think<AIMovement>();
        Think<AICover>();
        Think<AIAim>(static a => (a.AccuracyError, a.SurpriseError) = (Error, 0f));
        fire = Think<AIFire>(static f =>
        {
            f.ReactionTime = Reaction;
            (f.Bursts.Wait, f.Bursts.Duration, f.CoverBursts.Wait, f.CoverBursts.Duration) = (0.2f, 1.5f, Ducks, Rises);
        });
        Think<AIInvestigation>();
        Think<AIForget>(static f => f.Duration = ForgetsAfter);
        brain = Think<FighterBrain>(static b => b.Grenades.GrenadeCount = 0);
        senses = [eyes, Think<HitAlerts>(static a => a.Range = FeelsHits), Think<AIListener>()];
    }

    protected override void OnDisabled()
    {
        foreach (var thought in thoughts)
            Destroy(thought);
        thoughts.Clear();
        if (GetComponent<Actor>() is { } figure)
            figure.InputStopMoving();
    }

    T Think<T>(Action<T>? setUp = null)
        where T : Component, new()
    {
        var thought = SceneObject.AddComponent(setUp);
        thoughts.Add(thought);
        return thought;
    }

    protected override void OnFrame()
    {
        if (GetComponent<Actor>() is not { IsAlive: true } figure || GetComponent<Player>() is { IsChangingSeat: true })
            return;
        var friend = greeting < Greets ? StoryPeople.FindFriend() : null;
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
            wait = Player.SeatSeconds;
            panel.driveCarButton.Click();
            return;
        }
        if (figure.Motor is { EquippedWeapon.Gun: { LoadedBulletsLeft: 0, CanLoad: false } } motor)
            TakeFullGun(motor);
        unseen = brain.IsAlerted && !brain.CanSeeTheThreat ? unseen + Time.Delta : 0f;
        if (unseen > GoesOnAfter || IsTiredOfHiding(figure))
            brain.Message("ToForget");
        if (brain.IsAlerted)
            return;
        if (!figure.IsOnHisWay && StoryPeople.FindCar() is { } car && Vector3.Distance(car, Transform.Position) < StraightWay)
        {
            // No path leads over a carriageway.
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

    /// <summary>Two who each hide from the other could go on for ever.</summary>
    bool IsTiredOfHiding(Actor figure)
    {
        if (rushing > 0f && (rushing -= Time.Delta) <= 0f)
            Notice(true);
        var left = StoryPeople.FindGoal(figure) is { } goal ? Vector3.Distance(goal, Transform.Position) : 0f;
        // Also where the mission leads somewhere else now.
        if (MathF.Abs(left - least) > Progress && (left < least || left > least + Elsewhere))
            (least, hiding) = (left, 0f);
        // Whoever is being hit has reasons to hide.
        hiding = GetComponent<CharacterHealth>() is { } health && health.Health >= health.MaxHealth ? hiding + Time.Delta : 0f;
        if (hiding < HidesFor)
            return false;
        (hiding, rushing) = (0f, RushesFor);
        Notice(false);
        return true;
    }

    void Notice(bool on)
    {
        foreach (var sense in senses)
            sense.Enabled = on;
    }

    /// <summary>The picture goes where he goes, or to whom he fights.</summary>
    void LookAt(Vector3 way)
    {
        if (GetComponent<ThirdPersonInput>()?.Camera.Alive() is not { } camera)
            return;
        var away = Util.AngleBetween(camera.Yaw, Util.HorizontalAngle(way));
        camera.Turn(Math.Clamp(away * LookShare, -FastestLook, FastestLook) * Time.Delta, (LookPitch - camera.Pitch) * Time.Delta);
    }

    void TakeFullGun(CharacterMotor motor)
    {
        foreach (var weapon in motor.Weapons)
            if (weapon.Gun is { } gun && (gun.LoadedBulletsLeft > 0 || gun.CanLoad))
                fire.AutoFindType = gun.Type;
        fire.ToArm();
    }
}
