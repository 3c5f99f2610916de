namespace Nimbo.UI;

public static class InboxTemplates
{
    public static NotificationPrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            NotificationWindow = scenes.MakeWindowTemplate("Inbox window", NotificationWindow.Build),
            NotificationTitle = scenes.MakeWindowTemplate("Letter", NotificationSlot.Build),
        };
    }
}
