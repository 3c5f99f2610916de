namespace Nimbo.UI;

public static class ProfileTemplates
{
    public static ProfilePrefabs Make() =>
        new() { AvatarState = Game.Current.Scenes.MakeWindowTemplate("Avatar", AvatarStateDrawer.Build) };
}
