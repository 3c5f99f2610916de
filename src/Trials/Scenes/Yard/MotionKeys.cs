namespace ZarnTrials;

/// <summary>Plays motions that the game has no keys for: F kicks, B dances.</summary>
sealed class MotionKeys : Component
{
    protected override void OnFrame()
    {
        if (GetComponent<CharacterMotor>() is not { IsAlive: true } motor)
            return;
        var input = Game.Current.Input;
        if (input[Key.F].WentDown)
            motor.OnCustomAction(MotionNames.Kick);
        if (input[Key.B].WentDown)
            motor.OnCustomAction(MotionNames.Dance);
    }
}
