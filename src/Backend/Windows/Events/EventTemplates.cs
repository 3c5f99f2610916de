namespace Nimbo.UI;

public static class EventTemplates
{
    public static EventsPrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            EventWindow = scenes.MakeWindowTemplate("Events window", EventsWindow.Build),
            EventSlot = scenes.MakeWindowTemplate("Event", EventSlot.Build),
        };
    }
}
