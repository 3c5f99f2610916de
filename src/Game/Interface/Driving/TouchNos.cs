namespace ZarnStudios;

/// <summary>The nitro button: the first press lights it, the second one wants to be well timed.</summary>
public sealed class TouchNos : Component, IPressable
{
    [Authored] public CarDrivePanel Display = null!;
    [Authored] public CanvasGroup Group = null!;

    public void OnPressed(Pointer pointer) => Press();

    public void Press()
    {
        if (!Group.Interactable) return;
        if (Display.IsNitroLit) Display.SecondNitroButtonClicked();
        else Display.FirstNitroButtonClicked();
        if (EnvironmentManager.Instance) EnvironmentManager.Instance.NitroEffect();
    }
}
