namespace ZarnTrials;

/// <summary>Counts what a fighter has done so far, as seen on one screen.</summary>
sealed class FighterCount
{
    (bool Ducks, bool Loads, bool Lies) before;
    int ducked;
    int loaded;
    int fallen;
    float health;

    public void Clear() => (ducked, loaded, fallen) = (0, 0, 0);

    public void Watch(CharacterMotor figure)
    {
        var now = (
            Ducks: figure.IsCrouching,
            Loads: ((SharedDeeds)figure.Shared.Deeds & SharedDeeds.LoadsMagazine) != 0,
            Lies: !figure.IsAlive
        );
        if (now.Ducks && !before.Ducks)
            ducked++;
        if (now.Loads && !before.Loads)
            loaded++;
        if (now.Lies && !before.Lies)
            fallen++;
        (before, health) = (now, CharacterHealth.Get(figure.SceneObject)?.Health ?? 0f);
    }

    public void Offer(string who, Component owner)
    {
        var figures = Game.Current.Figures;
        figures.Offer(who + "Ducked", owner, () => ducked);
        figures.Offer(who + "Loaded", owner, () => loaded);
        figures.Offer(who + "Fallen", owner, () => fallen);
        figures.Offer(who + "Health", owner, () => health);
    }

    public override string ToString() => $"{health:0} left, ducked {ducked}, loaded {loaded}, fallen {fallen}";
}
