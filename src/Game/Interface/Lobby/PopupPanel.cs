using Nimbo.UI;
using ZarnStudios.UIBase;

namespace ZarnStudios;

/// <summary>The game's general pop-up. So far it carries its notices; what asks for a purchase comes with the pages that sell.</summary>
public sealed partial class PopupPanel : UIBasePanel
{
    public enum PopUpEnum
    {
        showroom = 0, upgrade = 1, inventory = 2, customize = 3,
        advRifle = 4, advWest = 5, connectionError = 6, hostError = 7,
    }

    public static PopupPanel? Instance;

    [Authored] public TextLabel topText = null!;
    [Authored] public TextLabel descText = null!;
    [Authored] public Button confirmButton = null!;

    [Runtime] public PopUpEnum popUpEnum;
    /// <summary>Of the car being bought.</summary>
    [Runtime] public string itemID = "";

    protected override void OnCreated()
    {
        Instance = this;
        base.OnCreated();
    }

    protected override void OnEnabled() => Hear(confirmButton.OnClick, ConfirmButtonClicked);

    /// <summary>Sets it up for a kind; showing it is the caller's.</summary>
    public void Init(PopUpEnum popUpEnum, string itemID)
    {
        (this.popUpEnum, this.itemID) = (popUpEnum, itemID);
        switch (popUpEnum)
        {
            case PopUpEnum.connectionError: Say("CONNECTION ERROR", "You are offline. Please check your internet connection."); break;
            case PopUpEnum.hostError: Say("LOAD DATA ERROR", "Failed to load data. Please try again."); break;
        }
    }

    /// <summary>The connection's notice stays until the device has a network again.</summary>
    public void ConfirmButtonClicked()
    {
        if (popUpEnum != PopUpEnum.connectionError || Game.Current.Outside.Connectivity.HasNetwork) Hide();
    }

    void Say(string title, string text) => (topText.Text, descText.Text) = (title, text);

    /// <summary>The game's own notices, above all windows. Each scene with the game's panels has one.</summary>
    public static PopupPanel AddNotices()
    {
        var root = Kit.Area(Kit.Canvas("Notices", Popups.CanvasOrder), "Notice").Filling();
        var dialog = Kit.Dialog(root, "", "", name: "Veil");
        var again = Kit.Button(dialog.Buttons, "Try again", ButtonStyle.Accent).AsBack().AsMain();
        root.SceneObject.AddComponent<CanvasGroup>();
        return root.SceneObject.AddComponent<PopupPanel>(p => (p.topText, p.descText, p.confirmButton) = (dialog.Title, dialog.Text, again))
            .Hidden();
    }
}
