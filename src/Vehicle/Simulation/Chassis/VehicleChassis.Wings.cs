namespace Rigwork.Core;

public partial class VehicleChassis
{
    /// <summary>Total of the last physics step, in newtons.</summary>
    [Runtime]
    public float CurrentWingsDownforce { get; set; }

    /// <summary>Total of the last physics step, as damping per second.</summary>
    [Runtime]
    public float CurrentWingsDrag { get; set; }

    void MoveWings(Vehicle vehicle)
    {
        if (!Settings.useChassisWings)
            return;
        foreach (var wing in wings)
            if (wing.IsValid && !wing.IsFixedWing)
                wing.Move(vehicle, Time.Delta);
    }

    /// <summary>Must run after the vehicle's own aerodynamics, which reset the body's damping.</summary>
    void PushWings(Vehicle vehicle)
    {
        var settings = Settings;
        if (!settings.useChassisWings || !settings.useDownforce && !settings.useDrag || vehicle.rigidbody is not { } body)
            return;

        CurrentWingsDownforce = CurrentWingsDrag = 0f;
        var isPushing =
            settings.useDownforce && (settings.useDownforceWhenNotGrounded || vehicle.stats is { isGrounded: true, isFullyGrounded: true });
        foreach (var wing in wings)
        {
            if (!wing.IsValid)
                continue;
            var (downforce, drag) = (wing.CurrentDownforce, wing.CurrentDrag);
            if (isPushing && downforce != 0f)
            {
                body.AddForceAt(-vehicle.Transform.Up * downforce, Transform.TransformPoint(wing.Center));
                CurrentWingsDownforce += downforce;
            }
            if (settings.useDrag && drag != 0f)
            {
                body.LinearDamping += drag;
                CurrentWingsDrag += drag;
            }
        }
    }
}
