namespace ZarnStudios;

/// <summary>The view of a player on foot: the camera over the shoulder and the aiming aids.</summary>
public static class WalkersView
{
    /// <summary>Creates the camera and the listener.</summary>
    public static ThirdPersonCamera Place()
    {
        var holder = new SceneObject("Walking camera") { Tag = "MainCamera" };
        holder.AddComponent<Camera>(c => (c.Near, c.Far) = (0.08f, 1500f));
        holder.AddComponent<AudioListener>();
        return holder.AddComponent<ThirdPersonCamera>();
    }

    /// <summary>Gives the player control of the character.</summary>
    public static ThirdPersonInput Drive(SceneObject figure, ThirdPersonCamera camera)
    {
        var input = figure.AddComponent<ThirdPersonInput>(i =>
            (i.Camera, i.PathPreview, i.ExplosionPreview) = (camera, Grenades.PathPreview(), Grenades.ReachPreview())
        );
        Grenades.Give(figure.GetComponent<CharacterMotor>()!, figure.GetComponent<Animator>()!.Avatar!);
        Crosshair.Add(input);
        return input;
    }

    /// <summary>Players turn faster than AI characters, and take cover from farther away.</summary>
    public static void Tune(CharacterMotor motor)
    {
        const float turning = 18f;
        var turns = motor.TurnSettings;
        turns.StandingRotationSpeed = turning;
        turns.RunningRotationSpeed = turning;
        turns.MeleeIdleRotationSpeed = turning;
        motor.CoverSettings.EnterDistance = 1.2f;
        motor.JumpSettings.Strength = 4.2f;
        motor.JumpSettings.Speed = 4.6f;
        motor.JumpSettings.CapsuleHeight = 1.5f;
    }
}
