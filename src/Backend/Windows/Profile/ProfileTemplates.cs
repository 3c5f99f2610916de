namespace Nimbo.UI;

public static class ProfileTemplates
{
    public static ProfilePrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            ProfileIcon = scenes.MakeWindowTemplate("Account way", ProfileIcon.Build),
            AccountForm = scenes.MakeWindowTemplate("Account window", AccountInfoForm.Build),
            AvatarState = scenes.MakeWindowTemplate("Avatar", AvatarStateDrawer.Build),
            ProfileWindow = scenes.MakeWindowTemplate("Record window", ProfileWindows.Build),
        };
    }
}
