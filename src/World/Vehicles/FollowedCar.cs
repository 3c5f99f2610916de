using Rigwork;

namespace ZarnWorld;

/// <summary>Tells the renderer which car the player drives.</summary>
sealed class FollowedCar : Component
{
    protected override void OnLateFrame() =>
        Game.Current.Drawing.Followed = VehicleManager.Instance.Alive()?.PlayerVehicle.Alive()?.Transform;
}
