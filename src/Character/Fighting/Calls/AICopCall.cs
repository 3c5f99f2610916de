namespace ZarnCharacter;

/// <summary>Somebody who takes no part calls the police.</summary>
public sealed class AICopCall : AIBase
{
    /// <summary>0..1.</summary>
    public float CallChance = 0.7f;
    public bool CanCallWhenFleeing = true,
        FleeAfterCall = true;

    /// <summary>Seconds after the alarm.</summary>
    public float MinCallDelay = 4f,
        MaxCallDelay = 5f;
    public AICall Call;

    [Runtime]
    bool isScared,
        isWaiting,
        isCalling;

    [Runtime]
    float wait;

    public void ToBecomeScared() => isScared = true;

    public void OnAlarmed()
    {
        if (isScared && !CanCallWhenFleeing || Game.Random.NextSingle() > CallChance)
            return;
        (isWaiting, wait) = (true, Between(MinCallDelay, MaxCallDelay));
    }

    public void OnCallMade()
    {
        if (!isCalling)
            return;
        isCalling = false;
        Call.Make(SceneObject);
        if (FleeAfterCall)
            Message("ToBecomeScared");
    }

    protected override void Think()
    {
        if (!isWaiting || (wait -= Time.Delta) > 0f)
            return;
        isWaiting = false;
        if (isScared && !CanCallWhenFleeing)
            return;
        isCalling = true;
        Message("ToMakeCall");
        Message("OnCopCall");
    }
}
