using ZarnStudios.UIBase;

namespace ZarnStudios;

/// <summary>The list of online races. A click on a race opens it in front of the list.</summary>
public sealed class OnlinePanel : UIBasePanel
{
    public static OnlinePanel? Instance;

    [Authored]
    public RectTransform rootOnlineArea = null!;

    /// <summary>The list of races with its start button.</summary>
    [Authored]
    public SceneObject choices = null!;

    /// <summary>The race that was clicked, with a start button of its own.</summary>
    [Authored]
    public SceneObject confirmArea = null!;

    [Authored]
    public PhotoCard confirmOnlineRaceButtonPrefab = null!;

    [Authored]
    public Button hidePopUpButton = null!;

    [Authored]
    public Button startButton = null!;

    [Authored]
    public Button confirmStartButton = null!;

    [Authored]
    public WaitingScreenOnlinePanel _waitingScreenOnlinePanel = null!;

    enum RaceChoice
    {
        ThisRoad,
        AnyRoad,
        ThisMatch,
    }

    [Runtime]
    int chosen;

    /// <summary>Which race the player is waiting for.</summary>
    [Runtime]
    RaceChoice raceChoice;

    static OnlineGameSpawner Matches => OnlineGameSpawner.Instance!;

    /// <summary>
    /// True while the player waits for a race. Until it starts, they can't switch to another car, which might be too powerful for this
    /// race.
    /// </summary>
    public static bool IsWaiting => Instance.Alive()?._waitingScreenOnlinePanel.IsActiveAndEnabled == true;

    static List<OnlineRaceManager.OnlineRaceClass> Races => OnlineRaceManager.Instance.Alive()?.onlineRaceClassList ?? [];

    protected override void OnCreated()
    {
        base.OnCreated();
        Instance = this;
    }

    protected override void OnEnabled()
    {
        Hear(Events.UILobby.OnlineRaceButtonClicked, ShowConfirmArea);
        Hear(Events.UILobby.OnlineWaitingPanelShow, ShowWaitingScreen);
        Hear(hidePopUpButton.OnClick, ShowChoices);
        Hear(confirmStartButton.OnClick, () => StartRace(Races[chosen], RaceChoice.ThisRoad));
        Hear(startButton.OnClick, StartAnyRace);
        ShowChoices();
    }

    /// <summary>Returns to the list of races.</summary>
    public void ShowChoices()
    {
        choices.SetActive(true);
        confirmArea.SetActive(false);
        ShowTopBar(true);
    }

    /// <summary>Rebuilds the list of races.</summary>
    public void Init()
    {
        for (var i = rootOnlineArea.ChildCount - 1; i >= 0; i--)
            Destroy(rootOnlineArea.GetChild(i).SceneObject);
        for (var i = 0; i < Races.Count; i++)
        {
            var (id, race) = (i, Races[i]);
            var card = Kit.PhotoCard(rootOnlineArea, race.raceLogoName, race.raceName, name: $"Online race {id}");
            card.Detail.Say(race.Limit);
            card.Button.OnClick.AddListener(() => Events.UILobby.OnlineRaceButtonClicked.Call(id));
        }
    }

    /// <summary>Enters a race on a road that admits the player's car, preferably one where somebody is already waiting.</summary>
    void StartAnyRace()
    {
        if ((Races.FindLast(static race => Admits(race) && HasWaitingPlayers(race)) ?? Races.Find(Admits)) is { } race)
            StartRace(race, RaceChoice.AnyRoad);
        else
            new Nimbo.UI.PopupViewer().ShowSimplePopup(new("Sorry", "Your car is too powerful."));
    }

    static bool HasWaitingPlayers(OnlineRaceManager.OnlineRaceClass race) => Matches.WaitingOn(race.raceName) != Guid.Empty;

    /// <summary>
    /// Looks for players who are waiting on another road, which admits stronger cars than this player's road does. Joins them if the player
    /// has agreed to any road. Otherwise, only shows that somebody is waiting there.
    /// </summary>
    internal void JoinWaitingPlayers()
    {
        if (
            !IsWaiting
            || raceChoice == RaceChoice.ThisMatch
            || Matches.roomPlayers.Length == 0
            || OnlineRaceManager.Find(Matches.road) is not { } own
        )
            return;
        var other = Races.FindLast(race => race.ppLimit > own.ppLimit && HasWaitingPlayers(race));
        _waitingScreenOnlinePanel.ShowOtherRoad(other?.raceName);
        if (other is null || raceChoice != RaceChoice.AnyRoad)
            return;
        _waitingScreenOnlinePanel.Hide(); // Restarts the countdown.
        Prepare(other);
        Matches.SelectMatch(Matches.WaitingOn(other.raceName));
        Matches.RequestJoinOnlineRaceMatch();
    }

    /// <summary>Starts the race of a match that was found. The match's ID determines the road.</summary>
    public void StartFoundMatch(Guid match)
    {
        if (OnlineRaceManager.Of(match) is { } race)
            StartRace(race, RaceChoice.ThisMatch, match);
    }

    static bool Admits(OnlineRaceManager.OnlineRaceClass race) =>
        CarManager.Instance.Alive()?.tmpCurrentCarProperties is not { } car || car._carData.ppBase <= race.ppLimit;

    void StartRace(OnlineRaceManager.OnlineRaceClass race, RaceChoice raceChoice, Guid foundMatch = default)
    {
        this.raceChoice = raceChoice;
        Prepare(race);
        Matches.RequestCreateRaceMatch(race.raceName, foundMatch);
    }

    /// <summary>Generates the race's surroundings while other players are joining.</summary>
    static void Prepare(OnlineRaceManager.OnlineRaceClass race)
    {
        if (RaceModeManager.Instance)
            RaceModeManager.Instance.Prepare(race.racePrefab);
    }

    void ShowConfirmArea(int id)
    {
        chosen = id;
        confirmStartButton.Interactable = Admits(Races[id]);
        confirmStartButton
            .GetComponentInChildren<TextLabel>(includeInactive: true)!
            .Say(confirmStartButton.Interactable ? "START" : "Your car is too powerful");
        ShowTopBar(false);
        confirmArea.SetActive(true);
        var card = confirmOnlineRaceButtonPrefab;
        card.Photo.Photo = Races[id].raceLogoName;
        card.Title.Say(Races[id].raceName);
        card.Detail.Say(Races[id].Limit);
    }

    void ShowWaitingScreen()
    {
        choices.SetActive(false);
        confirmArea.SetActive(false);
        ShowTopBar(false);
        _waitingScreenOnlinePanel.Show();
    }

    /// <summary>Closes the waiting page and returns to the list of races. Returns false if the player wasn't waiting.</summary>
    public bool StopWaiting()
    {
        if (!IsWaiting)
            return false;
        _waitingScreenOnlinePanel.Hide();
        ShowChoices();
        return true;
    }

    static void ShowTopBar(bool on)
    {
        if (TopPanel.Instance)
            TopPanel.Instance.SceneObject.SetActive(on);
    }

    public static OnlinePanel Add(Component canvas)
    {
        var page = LobbyLook.Page(canvas, "Online");
        var choices = Kit.Area(page, "Choices").Filling();
        var cards = LobbyLook.Cards(choices, cardHeight: 300f);
        ServerStatus.Add(choices, "No game server: you'll race the computer");
        var start = Kit.Button(choices, "START", ButtonStyle.Accent, Icons.Flag, "Start online")
            .Sized(420f, 104f)
            .At(1f, 0f, -Sizes.Edge, Sizes.Edge)
            .AsMain();
        var confirm = Kit.Fill(page, "Confirm", Palette.Veil).Filling();
        var card = Kit.PhotoCard(confirm, "", "", name: "Chosen race").Sized(960f, 540f).At(0.5f, 0.5f, 0f, 60f);
        var close = Kit.Button(confirm, "Back", icon: Icons.Back, name: "Close race").At(0.5f, 0.5f, -220f, -280f).AsBack();
        var confirmStart = Kit.Button(confirm, "START", ButtonStyle.Accent, name: "Start race")
            .Sized(420f, Sizes.ButtonHeight)
            .At(0.5f, 0.5f, 130f, -280f)
            .AsMain();
        confirm.SceneObject.AddComponent<FadeIn>();
        confirm.Hidden();
        var waiting = WaitingScreenOnlinePanel.Add(canvas);
        return page
            .SceneObject.AddComponent<OnlinePanel>(p =>
            {
                p.rootOnlineArea = cards.Content!;
                p.confirmArea = confirm.SceneObject;
                p.confirmOnlineRaceButtonPrefab = card;
                p.hidePopUpButton = close;
                p._waitingScreenOnlinePanel = waiting;
                p.choices = choices.SceneObject;
                p.startButton = start;
                p.confirmStartButton = confirmStart;
            })
            .Hidden();
    }
}
