namespace ZarnTrials;

/// <summary>Plays the chosen act with one figure of the row, a moment later than the figure before it.</summary>
[CallOrder(30)]
sealed class ActPlayer : Component
{
    /// <summary>Returns the act to play.</summary>
    [Authored]
    public Func<Act> Choose = null!;

    [Authored]
    public Animator Animator = null!;

    [Authored]
    public Body Body = null!;
    public int Place;

    /// <summary>Time into the act at which the figure freezes, in seconds.</summary>
    public float HoldsAt = float.PositiveInfinity;

    [Runtime]
    Act? act;

    [Runtime]
    float now;

    [Runtime]
    WeaponModel? held;

    /// <summary>Time into the act.</summary>
    public float Seconds => now;

    public WeaponModel? Held => held.Alive();

    protected override void OnFrame()
    {
        if (Choose() is var chosen && !ReferenceEquals(act, chosen))
            Begin(chosen);
        var before = now;
        now = MathF.Min(now + Time.Delta, HoldsAt);
        if (now >= HoldsAt)
            Animator.Enabled = false;
        if (now >= act!.Seconds)
        {
            before = 0f;
            now -= act.Seconds;
            Rest();
        }
        if (now >= 0f)
            act.Drive(new(Animator, MathF.Max(before, 0f), now));
        // Keep the moving parts of the gun in sync with the hands.
        if (Animator.GetBool(MotionNames.LoadMagazine))
            Held?.GetComponent<WeaponEffects>()?.OnMagazineLoadStart();
    }

    void Begin(Act next)
    {
        act = next;
        now = -Place * next.Step;
        if (held)
            Destroy(held.SceneObject);
        held = next.Thing is { } thing ? WeaponModel.Add(Grips.In(Body), thing) : null;
        if (next.Thing is HeldItem.Pistol or HeldItem.Rifle)
            held!.SceneObject.AddComponent<WeaponEffects>(w => w.Model = held);
        SceneObject.GetComponent<LeftHandOnWeapon>()!.Held = held;
        Rest();
    }

    void Rest()
    {
        foreach (
            var name in (string[])
                [
                    MotionNames.MovementX,
                    MotionNames.MovementZ,
                    MotionNames.MovementSpeed,
                    MotionNames.IdleToAim,
                    MotionNames.IsDead,
                    MotionNames.CoverDirection,
                    MotionNames.CoverHeight,
                    MotionNames.IsInTallCoverBack,
                    MotionNames.IsFalling,
                    MotionNames.AimUp,
                    MotionNames.AimAside,
                    MotionNames.IsTool,
                    MotionNames.IsUsingWeapon,
                    MotionNames.HasGrenade,
                    MotionNames.IsBlocking,
                ]
        )
            Animator.SetFloat(name, 0f);
        Animator.SetFloat(MotionNames.CrouchToStand, 1f);
        Animator.SetBool(MotionNames.IsGrounded, true);
        var stance = act!.Thing switch
        {
            HeldItem.Pistol => 1,
            HeldItem.Rifle => 2,
            HeldItem.Shotgun => 3,
            HeldItem.Machete => 5,
            _ => 0,
        };
        for (var i = 0; i < MotionNames.BodyValues.Length; i++)
            Animator.SetFloat(MotionNames.BodyValues[i], i == stance ? 1f : 0f);
        Animator.SetInteger(MotionNames.BodyValue, stance);
        var tool = act.Thing switch
        {
            HeldItem.Radio => 1,
            HeldItem.Phone => 2,
            HeldItem.Flashlight => 3,
            _ => 0,
        };
        Animator.SetBool(MotionNames.IsTool, tool != 0);
        Animator.SetInteger(MotionNames.Tool, tool);
        Transform.LocalPosition = Transform.LocalPosition with { Y = 0f };
        Animator.Play("Stand");
        Animator.Play("Hold", 0f, layer: 1);
    }
}
