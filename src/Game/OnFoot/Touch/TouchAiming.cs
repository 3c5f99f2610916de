namespace ZarnStudios;

/// <summary>Where the player aims. Drawn far enough, it fires, too.</summary>
public sealed class TouchAiming : TouchBase
{
    [Runtime] bool onceShoot;

    protected override void Tell(MobileController controller)
    {
        (controller.HasAiming, controller.IsAllowedToFire, controller.Aiming) = (IsPressed, IsPressed && !IsCancelled, Delta);
        if (!controller.IsAllowedToFire || onceShoot) return;
        onceShoot = true;
        Events.UIGamePlay.FirstShootGun.Call();
    }
}
