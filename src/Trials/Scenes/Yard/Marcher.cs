using System.Numerics;

namespace ZarnTrials;

/// <summary>Goes round the yard by itself: walks, runs, ducks, stops to aim and fires.</summary>
sealed class Marcher : Component
{
    /// <summary>Metres about the middle, and seconds of each thing that it does.</summary>
    const float Radius = 4f, Seconds = 2.5f;

    public Vector3 Centre;

    [Runtime] CharacterMotor? motor;

    protected override void OnStart() => motor = GetComponent<CharacterMotor>();

    protected override void OnFrame()
    {
        if (!motor || !motor.started) return;
        var outwards = (Transform.Position - Centre) with { Y = 0f };
        var ahead = Vector3.Normalize(new Vector3(outwards.Z, 0f, -outwards.X) + outwards * (Radius - outwards.Length()));
        var deed = (int)(Time.Now / Seconds) % 5;
        motor.SetBodyTarget(Transform.Position + ahead * 50f);
        motor.SetAimTarget(Transform.Position + ahead * 50f + 1.4f * Vector3.UnitY);
        if (deed == 2) motor.InputCrouch();
        if (deed < 3) motor.InputMovement(new(ahead, deed == 1 ? 1f : 0.5f));
        if (deed == 3) motor.InputAim();
        if (deed != 4) return;
        // Sidewards, the gun up.
        motor.InputFire();
        motor.InputMovement(new(new(ahead.Z, 0f, -ahead.X), 0.5f));
    }
}
