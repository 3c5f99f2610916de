namespace ZarnCharacter;

/// <summary>Breath: who has none left walks until he has some again.</summary>
[CallOrder(10)]
public sealed class CharacterStamina : Component, ICharacterWalkListener
{
    public float Stamina = 100f,
        MaxStamina = 100f;

    /// <summary>A second.</summary>
    public float Regeneration = 30f,
        RunCost = 20f,
        SprintCost = 50f;

    /// <summary>From these on he can run, and sprint, again.</summary>
    public float RunTrigger = 20f,
        SprintTrigger = 50f;

    [Runtime]
    CharacterMotor? motor;

    [Runtime]
    float consumption;

    protected override void OnStart() => motor = GetComponent<CharacterMotor>();

    public void OnStop() => consumption = 0f;

    public void OnWalk() => consumption = 0f;

    public void OnRun() => consumption = RunCost;

    public void OnSprint() => consumption = SprintCost;

    /// <summary>True when more was asked for than there was.</summary>
    public bool Take(float amount)
    {
        if (amount > Stamina)
        {
            Stamina = 0f;
            if (motor)
                motor.CanRun = false;
            return true;
        }
        Stamina -= amount;
        return false;
    }

    protected override void OnLateFrame()
    {
        if (!motor || !motor.IsAlive)
            return;
        Take(consumption * Time.Delta);
        Stamina = Math.Clamp(Stamina + Regeneration * Time.Delta, 0f, MaxStamina);
        motor.CanRun |= Stamina >= RunTrigger;
        motor.CanSprint |= Stamina >= SprintTrigger;
    }
}
