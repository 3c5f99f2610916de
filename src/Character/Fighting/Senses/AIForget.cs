namespace ZarnCharacter;

/// <summary>Gives up after a time in which nothing was seen or heard of the enemy.</summary>
public sealed class AIForget : AIBase
{
    /// <summary>Seconds.</summary>
    public float Duration = 30f;

    [Runtime]
    float seconds;

    [Runtime]
    bool isCounting;

    public void OnThreat(BaseActor enemy) => Begin();

    public void OnThreatPosition(System.Numerics.Vector3 position) => Begin();

    public void OnSearch() => Begin();

    void Begin() => (seconds, isCounting) = (0f, true);

    protected override void Think()
    {
        if (!isCounting || (seconds += Time.Delta) < Duration)
            return;
        isCounting = false;
        Message("ToForget");
    }
}
