namespace Nimbo.UI;

public static class AchievementTemplates
{
    public static AchievementsPrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            AchievementsWindow = scenes.MakeWindowTemplate("Achievements window", AchievementsWindow.Build),
            AchievementsSlot = scenes.MakeWindowTemplate("Achievement", AchievementUI.Build<AchievementUI>),
        };
    }
}
