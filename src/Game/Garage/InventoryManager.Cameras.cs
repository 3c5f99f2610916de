namespace ZarnStudios;

public sealed partial class InventoryManager
{
    /// <summary>Parent of the cameras for the character; active while one of the character's pages is open.</summary>
    public SceneObject? characterCamera;

    public CustomizeCategoryCamera[] categoryCameras = [];

    void HearCameras()
    {
        Hear(Events.UILobby.INCharSelectCatalog, ShowCategory);
        Hear(Events.UILobby.INWardSelectCatalog, ShowCategory);
        Hear(Events.UILobby.BackInventoryButtonClicked, HideCharacterCamera);
        Hear(Events.UILobby.InventoryHideCharButtonClicked, HideCharacterCamera);
        Hear(Events.Common.LoadGarage, HideCharacterCamera);
    }

    void ShowCategory(string category)
    {
        characterCamera.Alive()?.SetActive(true);
        foreach (var camera in categoryCameras)
            if (camera)
                camera.SceneObject.SetActive(camera.Category == category);
    }

    void HideCharacterCamera() => characterCamera.Alive()?.SetActive(false);
}
