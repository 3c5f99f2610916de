using ZarnStudios.UIBase;

namespace ZarnStudios;

/// <summary>The way out of a drive. The game stands still meanwhile.</summary>
public sealed class GamePhonePanel : UIBasePanel
{
    [Authored] public Button backButton = null!, garageButton = null!;

    protected override void OnEnabled()
    {
        Hear(backButton.OnClick, GoOn);
        Hear(garageButton.OnClick, LeaveDrive);
    }

    public override void Show()
    {
        base.Show();
        Time.Scale = 0f;
        Game.Current.Interface.Focused = backButton;
    }

    static void GoOn()
    {
        Time.Scale = 1f;
        Events.UIGamePlay.PhoneBackButtonClicked.Call();
    }

    void LeaveDrive()
    {
        Hide();
        if (EnvironmentManager.Instance) EnvironmentManager.Instance.LoadGarage();
    }

    public static GamePhonePanel Add(Component canvas)
    {
        var page = Kit.Fill(canvas, "Phone page", Palette.Veil).Filling();
        page.SceneObject.AddComponent<CanvasGroup>();
        var phone = Kit.Panel(page, "Phone").Sized(560f, 392f).At(0.5f, 0.5f);
        Kit.Title(phone, "PAUSE").Sized(480f).At(0f, 1f, 40f, -36f);
        var back = Kit.Button(phone, "CONTINUE", ButtonStyle.Accent, Icons.Play, "Drive on").Sized(480f, 92f)
            .At(0.5f, 1f, 0f, -136f)
            .AsBack().AsMain();
        var garage = Kit.Button(phone, "Garage", icon: Icons.Home, name: "To the garage").Sized(480f, 92f).At(0.5f, 1f, 0f, -252f);
        return page.SceneObject.AddComponent<GamePhonePanel>(p => (p.backButton, p.garageButton) = (back, garage));
    }
}
