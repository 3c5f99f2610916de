namespace ZarnStudios;

/// <summary>What the player of a mission on foot carries, and what he aims by. It goes with him.</summary>
public sealed class StoryArms : Component
{
    /// <summary>Health a second: who hides for a while is fit for the next room.</summary>
    const float Recovery = 3f;

    [Runtime] LineRenderer? path;
    [Runtime] SceneObject? reach;

    public static void Give(SceneObject player)
    {
        var (motor, body) = (player.GetComponent<CharacterMotor>()!, player.GetComponentInChildren<Body>(includeInactive: true)!);
        var weapons = Armoury.All(body);
        (motor.Weapons, motor.Weapon, motor.IsEquipped) = (weapons, weapons[0], false);
        player.AddComponent<CharacterInventory>(i => i.Weapons = weapons);
        Grenades.Give(motor, body.Skeleton);
        player.GetComponent<CharacterHealth>()!.Regeneration = Recovery;
        player.AddComponent<StoryArms>();
    }

    protected override void OnStart()
    {
        if (GetComponent<ThirdPersonInput>() is not { } hands) return;
        (path, reach) = (Grenades.PathPreview(), Grenades.ReachPreview());
        (hands.PathPreview, hands.ExplosionPreview) = (path, reach);
        Crosshair.Add(hands);
    }

    protected override void OnDestroyed()
    {
        if (path) Destroy(path.SceneObject);
        Destroy(reach);
    }
}
