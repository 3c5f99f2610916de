namespace ZarnStudios;

/// <summary>Where the player aims. Drawn far enough, it fires, too.</summary>
public sealed class TouchAiming : TouchBase
{
    protected override void Tell(MobileController controller) =>
        (controller.HasAiming, controller.IsAllowedToFire, controller.Aiming) = (IsPressed, IsPressed && !IsCancelled, Delta);
}
