using Nimbo.UI;

namespace ZarnStudios;

/// <summary>The player takes his own car out, alone.</summary>
public static class FreeDrive
{
    public const string SceneName = "track";

    static string car = "";

    public static void Enter()
    {
        new PopupViewer().ShowLoadingPopup();
        car = CarManager.Instance.Alive()?.GetCurrentStoryCarItemID() ?? "";
        Game.Current.Scenes.LoadAsync(SceneName);
    }

    /// <summary>Empty when nobody comes from his garage.</summary>
    public static string TakeCar()
    {
        var taken = car;
        car = "";
        return taken;
    }
}
