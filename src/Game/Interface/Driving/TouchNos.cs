namespace ZarnStudios;

/// <summary>The nitro button: the first press lights it, the second one wants to be well timed.</summary>
public sealed class TouchNos : Component, IPressable
{
    [Authored] public CarDrivePanel Display = null!;
    [Authored] public CanvasGroup Group = null!;

    /// <summary>Presses since the last second one.</summary>
    [Runtime] int touchCount;

    protected override void OnFrame()
    {
        if (!Group.Interactable) touchCount = 0;
    }

    public void OnPressed(Pointer pointer) => Press();

    public void Press()
    {
        if (!Group.Interactable) return;
        if (touchCount == 0) Display.FirstNitroButtonClicked();
        else Display.SecondNitroButtonClicked();
        touchCount = 1 - touchCount;
        if (EnvironmentManager.Instance) EnvironmentManager.Instance.NitroEffect();
    }
}
