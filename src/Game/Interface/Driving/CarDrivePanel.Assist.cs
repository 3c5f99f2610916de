using Rigwork.Base;

namespace ZarnStudios;

public sealed partial class CarDrivePanel
{
    public enum Assist
    {
        off = 0,
        semi = 1,
        full = 2,
    }

    /// <summary>Name of each level, and the assistant's share of the steering with touch controls.</summary>
    static readonly (string Name, float Share)[] AssistLevels = [("OFF", 0f), ("HALF", 1f / 3f), ("FULL", 2f / 3f)];

    [Authored]
    public Button assistButton = null!;

    [Authored]
    public TextLabel assistantValueText = null!;

    [Runtime]
    public Assist assistEnum { get; private set; } = Assist.semi;

    /// <summary>Shows the button only with touch controls, and only where the assistant knows the road.</summary>
    void ShowAssist()
    {
        var isTouched = ToolkitBehaviour.Settings.useMobileInputs && CurrentCar is { IsDestroyed: false, assistant: true };
        if (assistButton.SceneObject.ActiveSelf != isTouched)
            assistButton.SceneObject.SetActive(isTouched);
        // In missions, the button is closer to the corner: the bars of the chase would cover its usual position, and there are no buttons
        // for drifting and getting out.
        assistButton.RectOf().AnchoredPosition = InCorner(GamePlayManager.Mode == GamePlayManager.GameModeEnum.story ? 3 : 5);
    }

    void AssistButtonClicked()
    {
        assistEnum = (Assist)(((int)assistEnum + 1) % AssistLevels.Length);
        CheckAssist();
    }

    void CheckAssist()
    {
        var (name, share) = AssistLevels[(int)assistEnum];
        assistantValueText.Say(name);
        foreach (var preset in Controls.Presets)
            preset.steeringWheelValue = share;
    }
}
