namespace ZarnStudios;

/// <summary>Creates the HUD and all other pages of the game world, and hands them to the page switcher.</summary>
public static class DrivingPages
{
    const int DisplayOrder = 10;
    const int ChatOrder = 12;
    const int PagesOrder = 15;

    public static void Place(GamePlayUIManager pages)
    {
        var display = CarDrivePanel.Add(Kit.Canvas("Driving", DisplayOrder, takesFocus: false));
        pages.carDrivePanel = display;
        pages.carPanel = display.Everything;

        pages.characterGpPanel = CharacterGPPanel.Add(Kit.Canvas("On foot", DisplayOrder, takesFocus: false)).Hidden();
        var others = Kit.Canvas("Over the world", DisplayOrder - 1, takesFocus: false);
        NamesOverHeads.Add(others);
        EnemyDisplayManager.Add(others);
        TopPopupPanel.Add(others);
        pages.raceCPMissedPanel = RaceCPMissedPanel.Add(others).Hidden();
        UserInfoPanel.Add(Kit.Canvas("Chat", ChatOrder, takesFocus: false));
        GridPanel.Add(Kit.Canvas("Before the drive", DisplayOrder, takesFocus: false));

        var canvas = Kit.Canvas("After the drive", PagesOrder);
        pages.raceFinishedPanel = RaceFinishedPanel.Add(canvas).Hidden();
        pages.genericRewardPanel = GenericRewardPanel.Add(canvas).Hidden();
        pages.raceLeaderBoardPanel = RaceLeaderBoardPanel.Add(canvas).Hidden();
        pages.gamePhonePanel = GamePhonePanel.Add(canvas).Hidden();
        pages.gameMapPanel = GameMapPanel.Add(canvas).Hidden();
        pages.streetWardrobe = StreetWardrobe.Add(canvas).Hidden();
        pages.storyMissionPanel = StoryMissionPanel.Add(canvas).Hidden();
        pages.parkLastPanel = ParkLastPanel.Add(canvas);
        pages.missionFailedLastPanel = MissionFailedLastPanel.Add(canvas).Hidden();
        TargetUIIndicator.Add(display);
        OfferFigures(pages);
    }

    /// <summary>Lets scripts read values from the pages that follow a drive.</summary>
    static void OfferFigures(GamePlayUIManager pages)
    {
        var figures = Game.Current.NamedValues;
        figures.Offer("raceResult", pages, () => pages.raceFinishedPanel!.racePlace);
        figures.Offer("wayOn", pages, () => pages.genericRewardPanel!.CanContinue ? 1 : 0);
    }
}
