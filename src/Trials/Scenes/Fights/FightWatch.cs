namespace ZarnTrials;

/// <summary>Keeps statistics of what a fighter does.</summary>
sealed class FightWatch : Component, IHitListener
{
    [Runtime]
    FighterBrain brain = null!;

    [Runtime]
    Actor actor = null!;

    [Runtime]
    FighterState last;

    public float Seconds { get; private set; }
    public float InCover { get; private set; }
    public int Changes { get; private set; }
    public int HitsByFriends { get; private set; }
    public bool WasKilledByTheirGrenade { get; private set; }
    public Dictionary<FighterState, float> Times { get; } = [];

    protected override void OnStart() => (brain, actor) = (GetComponent<FighterBrain>()!, GetComponent<Actor>()!);

    protected override void OnFrame()
    {
        if (!actor.IsAlive)
            return;
        Seconds += Time.Delta;
        if (actor.Cover)
            InCover += Time.Delta;
        Times[brain.State] = Times.GetValueOrDefault(brain.State) + Time.Delta;
        if (brain.State == last)
            return;
        last = brain.State;
        Changes++;
    }

    public void OnHit(Hit hit)
    {
        if (Actors.Get(hit.Attacker) is not { } attacker || attacker.Side != actor.Side)
            return;
        HitsByFriends++;
        WasKilledByTheirGrenade |= hit.Type == HitType.Explosion && actor.Health <= 0f;
    }
}
