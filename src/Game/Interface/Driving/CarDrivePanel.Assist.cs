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

    /// <summary>By level: its name, and the co-driver's share of steering on the screen.</summary>
    static readonly (string Name, float Share)[] AssistLevels = [("OFF", 0f), ("SEMI", 1f / 3f), ("FULL", 2f / 3f)];

    [Authored]
    public Button assistButton = null!;

    [Authored]
    public TextLabel assistantValueText = null!;

    [Runtime]
    public Assist assistEnum { get; private set; } = Assist.semi;

    /// <summary>Only who steers on the screen is helped, where somebody knows the way: so only he sees the button.</summary>
    void ShowAssist()
    {
        var isTouched = ToolkitBehaviour.Settings.useMobileInputs && CurrentCar is { IsDestroyed: false, assistant: true };
        if (assistButton.SceneObject.ActiveSelf != isTouched)
            assistButton.SceneObject.SetActive(isTouched);
        // In a mission nobody drifts or gets out, and the chase's bars reach as far as its usual place.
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
