namespace Nimbo.UI;

public static class CalendarTemplates
{
    public static CalendarPrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            CalendarWindow = scenes.MakeWindowTemplate("Calendar window", static root =>
                CalendarWindow.Add(ClosableWindow.Add(root, "DAILY REWARD", 1100f, 900f)).IsStandalone = true
            ),
            CalendarTitle = scenes.MakeWindowTemplate("Calendar", CalendarTitle.Build),
            CalendarSlot = scenes.MakeWindowTemplate("Day", CalendarSlot.Build),
        };
    }
}
