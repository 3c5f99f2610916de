namespace ZarnTrials;

/// <summary>Counts what a fighter does in each round, as seen on one screen.</summary>
sealed class FighterCount
{
    (bool Ducks, bool Reloads, bool Lies) before;
    int ducked;
    int reloaded;
    int fallen;
    float health;

    public void Clear() => (ducked, reloaded, fallen) = (0, 0, 0);

    public void Watch(CharacterMotor figure)
    {
        var now = (
            Ducks: figure.IsCrouching,
            Reloads: ((SharedActions)figure.Shared.Actions & SharedActions.LoadsMagazine) != 0,
            Lies: !figure.IsAlive
        );
        if (now.Ducks && !before.Ducks)
            ducked++;
        if (now.Reloads && !before.Reloads)
            reloaded++;
        if (now.Lies && !before.Lies)
            fallen++;
        (before, health) = (now, CharacterHealth.Get(figure.SceneObject)?.Health ?? 0f);
    }

    public void Offer(string who, Component owner)
    {
        var figures = Game.Current.NamedValues;
        figures.Offer(who + "Ducked", owner, () => ducked);
        figures.Offer(who + "Loaded", owner, () => reloaded);
        figures.Offer(who + "Fallen", owner, () => fallen);
        figures.Offer(who + "Health", owner, () => health);
    }

    public override string ToString() => $"{health:0} left, ducked {ducked}, loaded {reloaded}, fallen {fallen}";
}
