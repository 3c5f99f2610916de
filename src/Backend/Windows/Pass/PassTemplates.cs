namespace Nimbo.UI;

public static class PassTemplates
{
    public static BattlePassPrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            BattlePassFrame = scenes.MakeWindowTemplate("Season", BattlePassFrame.Build),
            BattlePassWindow = scenes.MakeWindowTemplate("Season window", BattlePassWindow.Build),
            RewardDrawer = scenes.MakeWindowTemplate("Season reward", BattlePassRewardIcon.Build),
            LevelDrawer = scenes.MakeWindowTemplate("Level", BattlePassLevelSlot.Build),
            TicketSlot = scenes.MakeWindowTemplate("Ticket", TicketSlot.Build),
            TaskSlot = scenes.MakeWindowTemplate("Season task", BattlePassTaskUI.Build<BattlePassTaskUI>),
            BankSlot = scenes.MakeWindowTemplate("Bank step", BattlePassBankSlot.Build),
            Prize = scenes.MakeWindowTemplate("Prize", PrizeDrawer.BuildTile),
        };
    }
}
