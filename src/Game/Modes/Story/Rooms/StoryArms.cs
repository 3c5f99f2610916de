namespace ZarnStudios;

/// <summary>Weapons and aiming aids of the player in a mission on foot. They disappear with the player's character.</summary>
public sealed class StoryArms : Component
{
    /// <summary>Multiplier for a gun's usual ammunition. The player has to fight all of the building's guards.</summary>
    const int AmmoFactor = 3;

    /// <summary>Health of a player in a bulletproof vest.</summary>
    const float VestHealth = 500f;

    /// <summary>Index of the rifle, the last weapon. The player only has it after accepting it as help for a retry.</summary>
    const int Rifle = 3;

    [Runtime]
    LineRenderer? path;

    [Runtime]
    SceneObject? reach;

    [Runtime]
    bool hasVest;

    [Runtime]
    CharacterHealth health = null!;

    [Runtime]
    float unhurt = float.PositiveInfinity;

    public static void Give(SceneObject player)
    {
        var (motor, body) = (player.GetComponent<CharacterMotor>()!, player.GetComponentInChildren<Body>(includeInactive: true)!);
        var (hasRifle, hasVest) = TakeOffers();
        var weapons = Armory.All(body);
        if (!hasRifle)
        {
            DestroyNow(weapons[Rifle].RightItem!);
            DestroyNow(weapons[Rifle].RightHolster!);
            weapons = weapons[..Rifle];
        }
        foreach (var weapon in weapons)
        {
            if (weapon.Gun is not Gun gun)
                continue;
            gun.BulletInventory *= AmmoFactor;
            Armory.AddButt(gun);
        }
        motor.Weapons = weapons;
        motor.Weapon = weapons[hasRifle ? Rifle : 0];
        motor.IsEquipped = false;
        motor.Fists = Armory.Fists(body);
        player.AddComponent<CharacterInventory>(i => i.Weapons = weapons);
        Grenades.Give(motor, body.Skeleton);
        var health = player.GetComponent<CharacterHealth>()!;
        if (hasVest)
            health.Health = health.MaxHealth = VestHealth;
        player.AddComponent<StoryArms>(a => a.hasVest = hasVest);
    }

    /// <summary>Returns the extra equipment that the player has accepted for a retry, and marks it as used.</summary>
    static (bool Rifle, bool Vest) TakeOffers()
    {
        if (ResetManager.Instance.Alive() is not { resetStory: true } again)
            return default;
        var taken = (again.rifle, again.west);
        again.rifle = again.west = false;
        return taken;
    }

    protected override void OnEnabled()
    {
        health = GetComponent<CharacterHealth>()!;
        Hear(health.Hurt, _ => unhurt = 0f);
        Hear(Events.GamePlay.PoliceOfficeEntered, () => Draw(true));
        Hear(Events.GamePlay.BankOfficeEntered, () => Draw(true));
        Hear(Events.GamePlay.PoliceOfficeExit, () => Draw(false));
        Hear(Events.GamePlay.BankOfficeExit, () => Draw(false));
    }

    protected override void OnFrame()
    {
        unhurt += Time.Delta;
        health.Regeneration = StoryModeManager.Level is { } level && unhurt >= level.ShockSeconds ? level.Recovery : 0f;
    }

    /// <summary>
    /// Draws the player's weapon inside the building, and puts it away outside. A new player might not find the right key before the first
    /// guard turns around.
    /// </summary>
    void Draw(bool isInside)
    {
        if (GetComponent<CharacterMotor>() is not { } motor)
            return;
        motor.InputCancelGrenade();
        motor.IsEquipped = isInside;
    }

    protected override void OnStart()
    {
        // The vest goes on top of the clothes that the player already wears by now.
        if (hasVest && GetComponentInChildren<Body>() is { } body)
            Dressing.PutOn(body, [body.IsWoman ? "vest_1_f" : "vest_1_m"]);
        if (GetComponent<ThirdPersonInput>() is not { } hands)
            return;
        path = Grenades.PathPreview();
        reach = Grenades.ReachPreview();
        hands.PathPreview = path;
        hands.ExplosionPreview = reach;
        Crosshair.Add(hands);
    }

    protected override void OnDestroyed()
    {
        if (path)
            Destroy(path.SceneObject);
        Destroy(reach);
    }
}
