using Nimbo;

namespace ZarnStudios;

/// <summary>Shows one car of the catalogue at a time, and offers it for sale.</summary>
public sealed class ShowRoomManager : Component
{
    public static ShowRoomManager? Instance;

    /// <summary>The shown car stands on it.</summary>
    [Authored]
    public Transform showRoomSpawnTransform = null!;

    /// <summary>Carries the sign of the shown car's make.</summary>
    public Material? BgWallMaterial;

    /// <summary>Covers the showroom while something is fetched.</summary>
    public SceneObject? dataLoadingPanel;
    public PopupPanel? popupPanel;

    [Authored]
    public ShowroomPanel page = null!;

    [Runtime]
    CarProperties? tmpCar;

    protected override void OnCreated() => Instance = this;

    protected override void OnEnabled()
    {
        Hear(Events.UILobby.BuyCar, BuyCar);
        Hear(Events.UILobby.ShowLoadingDataPanel, () => SwitchCover(true));
        Hear(Events.UILobby.HideLoadingDataPanel, () => SwitchCover(false));
    }

    void SwitchCover(bool on)
    {
        if (dataLoadingPanel)
            dataLoadingPanel.SetActive(on);
    }

    /// <summary>Once it is known what the player owns.</summary>
    public void Init()
    {
        page.LoadCarItems();
        Events.UILobby.ShowRoomCarSelected.Call(page.itemID);
        if (PrefManager._Instance!.GetTutorialLevel() == 8)
            Events.UITutorial.ShowTutorial.Call(10);
    }

    void BuyCar(string itemID)
    {
        if (!popupPanel)
            return;
        popupPanel.Init(PopupPanel.PopUpEnum.showroom, itemID);
        popupPanel.Show();
    }

    /// <summary>Nothing lies before the new car but the words to it.</summary>
    public void Celebrate(string itemID)
    {
        page.StepAside();
        CarFeast.Begin(showRoomSpawnTransform, itemID);
    }

    /// <summary>In place of the one before: as it is sold, and with its wheels on the floor. Null when the item is no car.</summary>
    public CarProperties? SpawnShowRoomCar(NimboBaseItem item)
    {
        if (CarTemplates.OnShow(item.ItemID) is not { } template)
            return null;
        if (tmpCar)
            Destroy(tmpCar.SceneObject);
        tmpCar = SceneObject.Instantiate(template, showRoomSpawnTransform);
        tmpCar.Describe(item);
        if (BgWallMaterial)
            BgWallMaterial.Texture = Logos.Of(CarModels.Data(item.ItemID).Make);
        page.carLogoImage.Sprite = tmpCar.carLogo;
        Events.UILobby.HideLoadingDataPanel.Call();
        return tmpCar;
    }
}
