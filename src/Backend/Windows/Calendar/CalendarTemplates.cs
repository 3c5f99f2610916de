namespace Nimbo.UI;

public static class CalendarTemplates
{
    public static CalendarPrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            CalendarWindow = scenes.MakeWindowTemplate("Calendar window", static root =>
                CalendarWindow.Add(Kit.Panel(root, "Window").Sized(1100f, 900f).At(0.5f, 0.5f))),
            CalendarTitle = scenes.MakeWindowTemplate("Calendar", CalendarTitle.Build),
            CalendarSlot = scenes.MakeWindowTemplate("Day", CalendarSlot.Build),
        };
    }
}
