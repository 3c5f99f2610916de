namespace ZarnStudios;

/// <summary>The nitro button. The first press starts the nitro, and a well-timed second press colors the flame.</summary>
public sealed class TouchNos : Component, IPressable
{
    [Authored]
    public CarDrivePanel Display = null!;

    [Authored]
    public CanvasGroup Group = null!;

    public void OnPressed(Pointer pointer) => Press();

    public void Press()
    {
        // Keys call this even while the button is hidden. In a mode without nitro, nothing uses up the bar, so the nitro would never end.
        if (!Group.Interactable || !SceneObject.ActiveInHierarchy)
            return;
        if (Display.IsNitroLit)
            Display.SecondNitroButtonClicked();
        else
            Display.FirstNitroButtonClicked();
        if (EnvironmentManager.Instance)
            EnvironmentManager.Instance.NitroEffect();
    }
}
