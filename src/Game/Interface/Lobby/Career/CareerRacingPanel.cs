using Nimbo;

namespace ZarnStudios;

/// <summary>The list of the career's races, with a card for each and its three difficulties.</summary>
public sealed class CareerRacingPanel : CardPage
{
    public static CareerRacingPanel? Instance;

    [Runtime]
    public List<CareerRacingButton> racingButtonPrefabList = [];

    protected override void OnCreated()
    {
        base.OnCreated();
        Instance = this;
    }

    protected override async Task<bool> FillCards()
    {
        racingButtonPrefabList.Clear();
        var unlocked = await this.Ask<string[]?>(done => TitleDataManager.Instance!.GetAllUnlockedRaceDiff(done));
        if (unlocked is null)
            return false;
        foreach (var entry in unlocked)
            Log.Detail("Unlocked: " + entry);
        var races = RaceModeManager.Instance.Alive()?.raceButtonArray ?? [];
        const int racesPerPlace = RaceModeManager.RacesPerPlace;
        for (var first = 0; first + racesPerPlace <= races.Length; first += racesPerPlace)
        {
            var card = CareerRacingButton.Add(
                root,
                first,
                [.. races[first..(first + racesPerPlace)].Select(static row => row.racePrefabArray!)]
            );
            card.Unlock(Has(first), Has(first + 1), Has(first + 2));
            if (racingButtonPrefabList is [.., var before])
                card.Card.Reason.Say("Beat {0} first", new Phrase(before.Races[0].raceNameSTR));
            racingButtonPrefabList.Add(card);
        }
        if (racingButtonPrefabList.Count > 0)
            racingButtonPrefabList[0].Select();
        return true;

        // The first race is always unlocked, even if nothing has been stored yet.
        bool Has(int race) => race == 0 || Array.Exists(unlocked, entry => entry.Split('_')[0] == race.ToString());
    }

    public void HideAllHover()
    {
        foreach (var card in racingButtonPrefabList)
            card.Card.IsSelected = false;
    }

    protected override void Enter() => CareerStoryRacingEnter();

    public void CareerStoryRacingEnter()
    {
        if (RaceModeManager.Instance.Alive() is not { } races)
            return;
        if (GamePlayUIManager.Instance)
            GamePlayUIManager.Instance.LeaveLobby();
        Events.UILobby.CareerStoryRacingEnter.Call(races.raceIndex);
    }

    public static CareerRacingPanel Add(Component canvas) => Add<CareerRacingPanel>(canvas, "Career racing", "RACE", cardHeight: 340f);
}
