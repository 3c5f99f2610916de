namespace ZarnStudios;

/// <summary>The nitro button: the first press lights it, the second one wants to be well timed.</summary>
public sealed class TouchNos : Component, IPressable
{
    [Authored]
    public CarDrivePanel Display = null!;

    [Authored]
    public CanvasGroup Group = null!;

    public void OnPressed(Pointer pointer) => Press();

    public void Press()
    {
        // A key presses it also where no nitro burns; what an earlier drive left would never end there.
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
