namespace ZarnCharacter;

/// <summary>Stamina for running and sprinting. A character without any left can only walk until it has recovered.</summary>
[CallOrder(10)]
public sealed class CharacterStamina : Component, ICharacterWalkListener
{
    public float Stamina = 100f;
    public float MaxStamina = 100f;

    /// <summary>Stamina gained per second.</summary>
    public float Regeneration = 30f;

    /// <summary>Stamina used per second while running.</summary>
    public float RunCost = 20f;

    /// <summary>Stamina used per second while sprinting.</summary>
    public float SprintCost = 50f;

    /// <summary>Stamina at which an exhausted character can run again.</summary>
    public float RunTrigger = 20f;

    /// <summary>Stamina at which <see cref="CharacterMotor.CanSprint"/> becomes true again.</summary>
    public float SprintTrigger = 50f;

    [Runtime]
    CharacterMotor? motor;

    [Runtime]
    float consumption;

    protected override void OnStart() => motor = GetComponent<CharacterMotor>();

    public void OnStop() => consumption = 0f;

    public void OnWalk() => consumption = 0f;

    public void OnRun() => consumption = RunCost;

    public void OnSprint() => consumption = SprintCost;

    /// <summary>Uses up stamina. Returns true if there wasn't enough.</summary>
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
