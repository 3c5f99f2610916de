namespace ZarnTrials;

/// <summary>The acts that the motions scene plays.</summary>
static class AllActs
{
    public static readonly IReadOnlyList<Act> List =
    [
        new("Walk", null, 60f, 0.124f, static m => m.Go(0f, 1.6f)),
        new("Run", null, 60f, 0.085f, static m => m.Go(0f, 4.2f)),
        new("Sprint", null, 60f, 0.073f, static m => m.Go(0f, 6.2f)),
        new("Start and stop", null, 2.4f, 0.1f, static m => m.Go(0f, 4.2f * m.Between(0.1f, 1.2f, 0.15f))),
        new("Walk to the right", null, 60f, 0.1f, static m => m.Go(1.6f, 0f)),
        new("Walk back", null, 60f, 0.124f, static m => m.Go(0f, -1.6f)),
        new("Crouched walk", null, 60f, 0.11f, static m =>
        {
            m.Set(MotionNames.CrouchToStand, 0f);
            m.Go(0f, 1.5f);
        }),
        new("Crouch", null, 3f, 0.1f, static m => m.Set(MotionNames.CrouchToStand, 1f - m.Between(0.2f, 1.4f, 0.25f))),
        Aiming("Pistol: aim", HeldItem.Pistol),
        Aiming("Rifle: aim", HeldItem.Rifle),
        Aiming("Shotgun: aim", HeldItem.Shotgun),
        Aiming("Machete", HeldItem.Machete),
        new("Pistol: run", HeldItem.Pistol, 60f, 0.086f, static m => m.Go(0f, 4.2f)),
        new("Rifle: run", HeldItem.Rifle, 60f, 0.086f, static m => m.Go(0f, 4.2f)),
        new("Rifle: aim and go aside", HeldItem.Rifle, 60f, 0.1f, static m =>
        {
            m.Set(MotionNames.IdleToAim, 1f);
            m.Go(1.1f, 1.1f);
        }),
        new("Rifle: crouch and aim", HeldItem.Rifle, 60f, 0.1f, static m =>
        {
            m.Set(MotionNames.CrouchToStand, 0f);
            m.Set(MotionNames.IdleToAim, 1f);
            m.Set(MotionNames.AimUp, 40f * MathF.Sin(m.Now * 3f));
        }),
        Asking("Pistol: fire", HeldItem.Pistol, 0.8f, 0.03f, MotionNames.Fire, aims: true),
        Asking("Shotgun: fire", HeldItem.Shotgun, 0.8f, 0.03f, MotionNames.Fire, aims: true),
        Asking("Pistol: load", HeldItem.Pistol, 2f, 0.2f, MotionNames.LoadMagazine),
        Asking("Rifle: load", HeldItem.Rifle, 2.6f, 0.26f, MotionNames.LoadMagazine),
        Asking("Shotgun: load a shell", HeldItem.Shotgun, 1f, 0.09f, MotionNames.LoadBullet),
        Asking("Shotgun: pump", HeldItem.Shotgun, 0.9f, 0.07f, MotionNames.Pump, aims: true),
        Asking("Pistol: draw", HeldItem.Pistol, 0.9f, 0.07f, MotionNames.Equip),
        Asking("Rifle: draw", HeldItem.Rifle, 1.1f, 0.09f, MotionNames.Equip),
        Asking("Rifle: stow", HeldItem.Rifle, 1.1f, 0.09f, MotionNames.Unequip),
        Throwing("Pistol: throw with the left", HeldItem.Pistol, isLeft: true),
        Throwing("Throw with the right", HeldItem.Grenade, isLeft: false),
        Asking("Machete: slash", HeldItem.Machete, 1f, 0.08f, MotionNames.Hit),
        Asking("Machete: backhand", HeldItem.Machete, 1f, 0.08f, MotionNames.ComboHit),
        Asking("Jab", null, 0.8f, 0.06f, MotionNames.Hit),
        Asking("Cross", null, 0.8f, 0.06f, MotionNames.ComboHit),
        Asking("Jump", null, 1.5f, 0.16f, MotionNames.Jump, more: static m => m.Set(MotionNames.IsGrounded, m.Is(0.12f, 1.0f) ? 0f : 1f)),
        Asking("Roll", null, 1.2f, 0.11f, MotionNames.Roll),
        Asking("Climb 1.9 m", null, 1.5f, 0.14f, MotionNames.Climb, more: static m => Rise(m, 1.9f, 1.05f)),
        Asking("Vault 1 m", null, 1.2f, 0.11f, MotionNames.Climb, more: static m => Rise(m, 1f, 0.75f)),
        Falling("Hit from the front", 0f),
        Falling("Hit from behind", 180f),
        Falling("Hit from the right", 90f),
        Asking("Flinch", HeldItem.Pistol, 1f, 0.05f, MotionNames.GetHit, more: static m => m.Set(MotionNames.GetHitAngle, -40f)),
        new("Back to the wall", HeldItem.Pistol, 60f, 0.2f, static m =>
        {
            m.Set(MotionNames.IsInTallCoverBack, 1f);
            m.Set(MotionNames.CoverDirection, m.Now % 3f < 1.5f ? -1f : 1f);
        }),
        new("Behind something low", HeldItem.Pistol, 3f, 0.15f, static m =>
        {
            m.Set(MotionNames.CoverDirection, 1f);
            m.Set(MotionNames.CrouchToStand, m.Between(1f, 2f, 0.35f));
            m.Set(MotionNames.IdleToAim, m.Between(1f, 2f, 0.1f));
        }),
        Asking("Kick", null, 1.4f, 0.13f, MotionNames.Kick),
        Asking("Dance", null, 5f, 0.5f, MotionNames.Dance),
        Asking("Chat", null, 5f, 0.52f, HumanMotions.Chat),
        Asking("Look round", null, 4f, 0.42f, HumanMotions.LookRound),
        Asking("Start", null, 1.3f, 0.11f, HumanMotions.Start),
        Asking("Call", null, 2f, 0.2f, HumanMotions.Call),
        Asking("Pull down", null, 2f, 0.2f, HumanMotions.PullDown),
        Using("Torch", HeldItem.Flashlight),
        Asking("Speak into the radio", HeldItem.Radio, 2.4f, 0.2f, HumanMotions.SpeakIntoRadio),
        Asking("Speak into the phone", HeldItem.Phone, 3f, 0.3f, HumanMotions.SpeakIntoPhone),
        Asking("Film with the phone", HeldItem.Phone, 3.4f, 0.3f, HumanMotions.Film),
        Asking("Get into a car", null, 2f, 0.15f, MotionNames.EnterCar, more: static m => m.Set(HumanMotions.SeatHeight, 0.35f)),
    ];

    /// <summary>Lifts the figure as a climb would, because the figures of the row don't move by themselves.</summary>
    static void Rise(ActMoment moment, float height, float seconds)
    {
        moment.Set(MotionNames.ClimbHeight, height);
        moment.Set(MotionNames.IsVault, height < 1.3f ? 1f : 0f);
        var share = Math.Clamp((moment.Now - 0.1f) / seconds, 0f, 1f);
        var up = Math.Clamp(share * 2f, 0f, 1f) - (height < 1.3f ? Math.Clamp(share * 2f - 1f, 0f, 1f) : 0f);
        var place = moment.Animator.Transform;
        place.Position = place.Position with { Y = moment.Is(0f, seconds + 0.1f) ? height * up * up * (3f - 2f * up) : 0f };
    }

    static Act Falling(string name, float from) => new(name, HeldItem.Pistol, 4.5f, 0.19f, m =>
        {
            m.Set(MotionNames.GetHitAngle, from);
            m.Set(MotionNames.IsDead, m.Is(0.1f, 2.6f) ? 1f : 0f);
        });

    static Act Asking(
        string name,
        HeldItem? thing,
        float seconds,
        float step,
        string trigger,
        bool aims = false,
        Action<ActMoment>? more = null
    ) => new(name, thing, seconds, step, m =>
        {
            m.Set(MotionNames.IdleToAim, aims ? 1f : 0f);
            m.Set(
                MotionNames.GunType,
                thing switch
                {
                    HeldItem.Rifle => 1f,
                    HeldItem.Shotgun => 2f,
                    HeldItem.Pistol => 0f,
                    _ => -1f,
                }
            );
            m.Set(MotionNames.MeleeType, thing == HeldItem.Machete ? (float)WeaponType.Machete : (float)WeaponType.Fist);
            more?.Invoke(m);
            m.At(0.1f, trigger);
        });

    static Act Using(string name, HeldItem thing) =>
        new(name, thing, 3f, 0.1f, static m => m.Set(MotionNames.IsUsingWeapon, m.Is(0.2f, 2f) ? 1f : 0f));

    static Act Throwing(string name, HeldItem thing, bool isLeft) => new(name, thing, 2f, 0.15f, m =>
        {
            m.Set(MotionNames.IsThrowingLeft, isLeft ? 1f : 0f);
            m.Set(MotionNames.HasGrenade, m.Is(0.1f, 1.5f) ? 1f : 0f);
            m.At(0.1f, MotionNames.TakeGrenade);
            m.At(0.8f, MotionNames.ThrowGrenade);
        });

    static Act Aiming(string name, HeldItem thing) =>
        new(name, thing, 2.4f, 0.06f, static m => m.Set(MotionNames.IdleToAim, m.Between(0.1f, 1.6f, 0.1f)));
}
