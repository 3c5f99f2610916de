using ZarnStudios.UIBase;

namespace ZarnStudios;

/// <summary>
/// The game's general pop-up: asks before something is bought, buys it, and says how that went. It also carries the
/// game's notices and the offers after a failed mission.
/// </summary>
public sealed partial class PopupPanel : UIBasePanel
{
    public enum PopUpEnum
    {
        showroom = 0,
        upgrade = 1,
        inventory = 2,
        customize = 3,
        advRifle = 4,
        advWest = 5,
        connectionError = 6,
        hostError = 7,
    }

    public static PopupPanel? Instance;

    [Authored]
    public TextLabel topText = null!,
        descText = null!;

    [Authored]
    public Button confirmButton = null!,
        cancelButton = null!,
        notNowButton = null!,
        confirmSuccessButton = null!;
    public Button? showAdsButton;

    /// <summary>The question's buttons, and the one after success.</summary>
    [Authored]
    public SceneObject confirmArea = null!,
        successArea = null!;
    public SceneObject? manArea,
        rifleArea,
        westArea;

    [Runtime]
    public PopUpEnum popUpEnum;

    /// <summary>The id of the car being bought.</summary>
    [Runtime]
    public string itemID = "";

    /// <summary>The part of the car that was last raised.</summary>
    [Runtime]
    public string categorySTR = "";

    protected override void OnCreated()
    {
        Instance = this;
        base.OnCreated();
    }

    protected override void OnEnabled()
    {
        Hear(confirmButton.OnClick, ConfirmButtonClicked);
        Hear(cancelButton.OnClick, CancelButtonClicked);
        Hear(notNowButton.OnClick, CancelButtonClicked);
        Hear(confirmSuccessButton.OnClick, ConfirmSucessButtonClicked);
        if (showAdsButton)
            Hear(showAdsButton.OnClick, ShowAdsButtonClicked);
    }

    // ---- The question ----

    /// <summary>Sets it up for a kind; showing it is the caller's.</summary>
    public void Init(PopUpEnum popUpEnum, string itemID)
    {
        (this.popUpEnum, this.itemID) = (popUpEnum, itemID);
        var isOffer = popUpEnum is PopUpEnum.advRifle or PopUpEnum.advWest;
        var isNotice = popUpEnum is PopUpEnum.connectionError or PopUpEnum.hostError;
        manArea.Alive()?.SetActive(!isOffer);
        rifleArea.Alive()?.SetActive(popUpEnum == PopUpEnum.advRifle);
        westArea.Alive()?.SetActive(popUpEnum == PopUpEnum.advWest);
        confirmButton.SceneObject.SetActive(!isOffer);
        cancelButton.SceneObject.SetActive(!isOffer && !isNotice);
        notNowButton.SceneObject.SetActive(isOffer);
        showAdsButton.Alive()?.SceneObject.SetActive(isOffer);
        ShowFace(isSuccess: false);
        StandAside(false);
        confirmButton.IsBack = isNotice;
        LabelOf(confirmButton)
            .Say(
                isNotice ? "Try again"
                : popUpEnum == PopUpEnum.upgrade ? "Upgrade"
                : "Buy"
            );
        ShowPrice(popUpEnum == PopUpEnum.showroom ? PriceOf(itemID) : null);
        switch (popUpEnum)
        {
            case PopUpEnum.showroom:
                Say("Buy Car", "Are you sure you want to purchase this Car?");
                break;
            case PopUpEnum.upgrade:
                Say("Upgrade Item", "Are you sure you want to upgrade this part?");
                break;
            case PopUpEnum.customize:
                Say("Customize Item", "Are you sure you want to purchase this accessory?");
                break;
            case PopUpEnum.advRifle:
                Say(
                    "START WITH AN ADVANTAGE",
                    "This weapon is perfect for this mission. Gain the upper hand against crowded enemies  and try again."
                );
                break;
            case PopUpEnum.advWest:
                Say("START STRONGER", "Stay on your feet longer with this armor. Gain extra health, survive longer, and try again.");
                break;
            case PopUpEnum.connectionError:
                Say("CONNECTION ERROR", "You are offline. Please check your internet connection.");
                break;
            case PopUpEnum.hostError:
                Say("LOAD DATA ERROR", "Failed to load data. Please try again.");
                break;
        }
    }

    /// <summary>Also called by code, where the player's wish is known.</summary>
    public void ConfirmButtonClicked()
    {
        switch (popUpEnum)
        {
            case PopUpEnum.showroom:
                Buy(BuyCar);
                break;
            case PopUpEnum.customize:
                Buy(BuyCart);
                break;
            case PopUpEnum.upgrade when UpgradeManager.Instance:
                Buy(UpgradeManager.Instance.UpgradeConfirmPopupButtonClicked);
                break;
            // The connection's notice stays until the device has a network again.
            case PopUpEnum.connectionError when !Game.Current.Outside.Connectivity.HasNetwork:
                break;
            default:
                Hide();
                break;
        }
    }

    public void CancelButtonClicked()
    {
        if (isBuying)
            return;
        Hide();
        if (ResetManager.Instance)
            ResetManager.Instance.resetStory = false;
    }

    // ---- The outcome ----

    void ShowSuccess(Phrase text)
    {
        descText.Say(text);
        ShowPrice(null);
        ShowFace(isSuccess: true);
        Open();
    }

    /// <summary>The question stays, with the reason: the player may try again or cancel.</summary>
    public void Refuse(Phrase reason)
    {
        descText.Say(reason);
        Open();
    }

    /// <summary>Something may have closed it since: who has paid must learn how it ended.</summary>
    void Open()
    {
        if (!SceneObject.ActiveInHierarchy)
            Show();
    }

    public void BuyedSuccessUpgrade() => ShowSuccess("Congratulations! Your vehicle has been upgraded!");

    void ConfirmSucessButtonClicked()
    {
        Hide();
        switch (popUpEnum)
        {
            case PopUpEnum.showroom:
                Events.UILobby.ShowLoadingDataPanel.Call();
                if (CustomizationManager.Instance)
                    CustomizationManager.Instance.BuyedNewCar(itemID);
                break;
            case PopUpEnum.upgrade:
                Events.UILobby.UpgradeCategorySelected.Call(categorySTR);
                break;
            case PopUpEnum.customize:
                ReturnToShop();
                break;
            case PopUpEnum.advRifle:
                Restart(ADSManager.ADType.rifle);
                break;
            case PopUpEnum.advWest:
                Restart(ADSManager.ADType.west);
                break;
        }
    }

    // ---- Help after a failed mission ----

    void ShowAdsButtonClicked()
    {
        if (popUpEnum == PopUpEnum.advRifle)
            ShowedAdsRifle();
        else if (popUpEnum == PopUpEnum.advWest)
            ShowedAdsWest();
    }

    public void ShowedAdsRifle() => Congratulate("The Tommy Gun is now yours.  Start the mission with an advantage!");

    public void ShowedAdsWest() => Congratulate("Body Armor activated. You’re now more durable.");

    void Congratulate(string text)
    {
        Say("CONGRATULATIONS!", text);
        ShowFace(isSuccess: true);
    }

    /// <summary>The mission begins anew, with the help that the advert pays for.</summary>
    static void Restart(ADSManager.ADType help)
    {
        Events.ADS.ShowAds.Call(help);
        if (ResetManager.Instance.Alive() is not { } reset)
            return;
        reset.resetStory = true;
        if (help == ADSManager.ADType.rifle)
            reset.rifle = true;
        else
            reset.west = true;
        new Nimbo.UI.PopupViewer().ShowLoadingPopup();
        reset.Reset();
    }

    // ---- Look ----

    void Say(string title, string text)
    {
        topText.Say(title);
        descText.Say(text);
    }

    void ShowFace(bool isSuccess)
    {
        confirmArea.SetActive(!isSuccess);
        successArea.SetActive(isSuccess);
    }

    /// <summary>In the lower left corner, without a veil: what it speaks of is seen whole.</summary>
    void StandAside(bool isAside)
    {
        veil.Color = isAside ? Color.Clear : Palette.Veil;
        var (corner, edge) = isAside ? (0f, Sizes.Edge) : (0.5f, 0f);
        window.At(corner, corner, edge, edge);
    }

    static TextLabel LabelOf(Button button) => button.GetComponentInChildren<TextLabel>(includeInactive: true)!;
}
