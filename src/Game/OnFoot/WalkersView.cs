namespace ZarnStudios;

/// <summary>The picture of a player on foot: the camera over his shoulder, and what he aims by.</summary>
public static class WalkersView
{
    /// <summary>Before the figure's motor is added, so that it knows itself as a player's.</summary>
    public static ThirdPersonCamera Place()
    {
        var holder = new SceneObject("Walking camera") { Tag = "MainCamera" };
        holder.AddComponent<Camera>(c => (c.Near, c.Far) = (0.08f, 1500f));
        holder.AddComponent<AudioListener>();
        return holder.AddComponent<ThirdPersonCamera>();
    }

    /// <summary>Hands on the figure.</summary>
    public static ThirdPersonInput Drive(SceneObject figure, ThirdPersonCamera camera)
    {
        var input = figure.AddComponent<ThirdPersonInput>(i =>
            (i.Camera, i.PathPreview, i.ExplosionPreview) = (camera, Grenades.PathPreview(), Grenades.ReachPreview())
        );
        Grenades.Give(figure.GetComponent<CharacterMotor>()!, figure.GetComponent<Animator>()!.Avatar!);
        Crosshair.Add(input);
        return input;
    }

    /// <summary>A player turns faster than those who think for themselves, and takes covers from farther away.</summary>
    public static void Tune(CharacterMotor motor)
    {
        const float turning = 18f;
        var turns = motor.TurnSettings;
        (turns.StandingRotationSpeed, turns.RunningRotationSpeed, turns.MeleeIdleRotationSpeed) = (turning, turning, turning);
        motor.CoverSettings.EnterDistance = 1.2f;
        (motor.JumpSettings.Strength, motor.JumpSettings.Speed) = (4.2f, 4.6f);
        motor.JumpSettings.CapsuleHeight = 1.5f;
    }
}
