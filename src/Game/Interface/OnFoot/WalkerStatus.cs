namespace ZarnStudios;

/// <summary>The player's own health and ammunition, shown only if the character carries weapons.</summary>
public sealed class WalkerStatus : Component
{
    [Authored]
    public HealthBar Health = null!;

    [Authored]
    public TextLabel Bullets = null!;

    [Runtime]
    int loaded = -1;

    [Runtime]
    int carried = -1;

    protected override void OnLateFrame()
    {
        var motor = Characters.MainPlayer.Motor;
        var isShown = motor is { IsDestroyed: false, Weapons.Length: > 0 };
        if (Health.SceneObject.ActiveSelf != isShown)
            Health.SceneObject.SetActive(isShown);
        if (isShown)
            Health.Target = motor!.SceneObject;
        // The name matters only among other players.
        var isNamed = OnlineGameSpawner.SharedMatch is not null;
        if (Health.Label.SceneObject.ActiveSelf != isNamed)
            Health.Label.SceneObject.SetActive(isNamed);
        Health.Fill.Color = Health.Fill.FillAmount < HurtMarks.LowHealth ? Palette.Bad : Palette.Good;
        var gun = isShown ? motor!.EquippedWeapon.Gun.Alive() as Gun : null;
        if (Bullets.SceneObject.ActiveSelf != gun is not null)
            Bullets.SceneObject.SetActive(gun is not null);
        if (gun is null || (gun.LoadedBulletsLeft, gun.BulletInventory) == (loaded, carried))
            return;
        loaded = gun.LoadedBulletsLeft;
        carried = gun.BulletInventory;
        Bullets.Text = $"{loaded} / {carried}";
    }

    public static WalkerStatus Add(Component page)
    {
        var area = Kit.Area(page, "Status").Sized(300f, 80f).At(1f, 0f, -Sizes.Edge, Sizes.Edge);
        var health = HealthBar.Add(area, 300f, 20f, Palette.Good).At(0f, 0f).Hidden();
        var bullets = Kit.Text(area, "", Sizes.Heading, "Bullets", isBold: true, alignment: TextAlignment.Right)
            .Sized(180f, 44f)
            .At(1f, 0f, 0f, 54f)
            .Hidden(); // Above the name, which may be long.
        bullets.ReadsMarkup = false;
        bullets.Wraps = false;
        bullets.ShadowColor = Palette.BackLow;
        return area.SceneObject.AddComponent<WalkerStatus>(s => (s.Health, s.Bullets) = (health, bullets));
    }
}
