using System.Text;
using Utilities.Inputs;

namespace Rigwork.Demo;

/// <summary>Controls of a test scene: V and B switch between its cars, and a label lists the keys.</summary>
public sealed class RigworkDemo : ToolkitBehaviour
{
    const string Header = "The Rigwork Demo has started! <b><i>Click here for tutorial...</i></b>\r\n\r\nKeys:\r\n";

    [Authored(Optional = true)]
    public TextLabel? tutorialText;
    public int playerVehicleIndexAtStart;

    /// <summary>Whether to switch between AI cars if there are no others.</summary>
    public bool followAI = true;

    [Runtime]
    Vehicle[] vehicles = [];

    [Runtime]
    int playerVehicleIndex;

    protected override void OnStart()
    {
        if (!Manager)
            return;
        Manager.autoRefreshPlayer = false;
        vehicles = Array.FindAll(Manager.ActiveVehicles ?? [], v => !v.IsAI);
        if (vehicles.Length == 0 && followAI)
            vehicles = Manager.AIVehicles ?? [];
        playerVehicleIndex = Math.Clamp(playerVehicleIndexAtStart, 0, vehicles.Length);

        var keys = KeyGuide();
        if (tutorialText)
            tutorialText.Text = keys + "Hide/Show tutorial: Escape";
        ToolkitDebug.Log(Header + keys, writeToLog: false);
    }

    protected override void OnFrame()
    {
        if (HasInternalErrors || !IsSetupDone || vehicles.Length <= 1)
            return;
        if (tutorialText && InputsManager.InputKeyDown(Key.Escape))
            tutorialText.SceneObject.SetActive(!tutorialText.SceneObject.ActiveSelf);
        var step = (InputsManager.InputKeyDown(Key.V) ? 1 : 0) - (InputsManager.InputKeyDown(Key.B) ? 1 : 0);
        if (step != 0)
            Switch(step);
    }

    void Switch(int step)
    {
        playerVehicleIndex = (playerVehicleIndex + step + vehicles.Length) % vehicles.Length;
        Manager!.PlayerTarget = vehicles[playerVehicleIndex];
        Manager.RefreshPlayer();
    }

    static string KeyGuide()
    {
        var guide = new StringBuilder("Change vehicle: V or B\r\n");
        Add("Turn engine on/off", Settings.engineStartSwitchInput);
        if (InputsManager.IndexOf(Settings.steerInput) >= 0)
        {
            var steer = InputsManager.GetInput(Settings.steerInput).Main;
            guide.Append($"Steer left & right: {steer.Negative} & {steer.Positive}\r\n");
        }
        Add("Fuel pedal", Settings.fuelInput);
        Add("Brake pedal", Settings.brakeInput);
        Add("Handbrake", Settings.handbrakeInput);
        Add("Clutch pedal", Settings.clutchInput);
        Add("Change camera", Settings.changeCameraButtonInput);
        if (Settings.ManualTransmission)
        {
            Add("Gear shift up", Settings.gearShiftUpButtonInput);
            Add("Gear shift down", Settings.gearShiftDownButtonInput);
        }
        return guide.ToString();

        void Add(string what, string input)
        {
            if (InputsManager.IndexOf(input) >= 0)
                guide.Append($"{what}: {InputsManager.GetInput(input).Main.Positive}\r\n");
        }
    }
}
