namespace Nimbo.UI;

public static class ClanTemplates
{
    public static ClanPrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            WindowLoader = scenes.MakeWindowTemplate("Clan window", ClanScreenLoader.Build),
            ClanInviteResult = scenes.MakeWindowTemplate("Invitation", ClanInvationResult.Build),
            ClanRequestedUser = scenes.MakeWindowTemplate("Request", ClanRequestedUser.Build),
            ClanMember = scenes.MakeWindowTemplate("Member", ClanMemberUI.Build),
            ClanTask = scenes.MakeWindowTemplate("Clan task", ClanTaskSlotUI.Build),
            ColorButton = scenes.MakeWindowTemplate("Color", ComplexAvatarSelector.BuildColor),
            ChestSlot = scenes.MakeWindowTemplate("Equal things", Nimbo.UI.ChestSlot.Build),
        };
    }
}
