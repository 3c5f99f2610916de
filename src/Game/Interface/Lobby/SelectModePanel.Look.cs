namespace ZarnStudios;

public sealed partial class SelectModePanel
{
    /// <summary>Adds the page, and the pages of all modes.</summary>
    public static SelectModePanel Add(Component canvas)
    {
        var page = LobbyLook.Page(canvas, "Select mode");
        var choices = Kit.Area(page, "Choices").Filling();
        var cards = LobbyLook.Cards(choices, cardHeight: 420f).Content!;
        return page.SceneObject.AddComponent<SelectModePanel>(p =>
        {
            p.choices = choices.SceneObject;
            p.careerButton = SelectModeButton.Add(cards, "mode-career", "CAREER", "Races, parking, and missions");
            p.freeDriveButton = SelectModeButton.Add(cards, "mode-free", "FREE DRIVE", "An open city by the sea, all yours");
            p.onlineButton = SelectModeButton.Add(cards, "mode-online", "ONLINE", "Race against players from all over the world");
            p.customButton = SelectModeButton.Add(cards, "mode-custom", "CUSTOM", "A room for you and your friends");
            p.nextButton = LobbyLook.NextButton(choices, "NEXT");
            p.nextFreeDriveButton = LobbyLook.NextButton(choices, "DRIVE");
            p.careerPanel = CareerPanel.Add(canvas);
            p.onlinePanel = OnlinePanel.Add(canvas);
            p.customPanel = CustomPanel.Add(canvas);
        });
    }
}
