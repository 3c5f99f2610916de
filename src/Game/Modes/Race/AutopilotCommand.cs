using Rigwork;

namespace ZarnStudios;

/// <summary>The script command <c>autopilot on</c>, which lets the computer drive the player's car.</summary>
public static class AutopilotCommand
{
    public static void AddTo(ScriptCommands words) => words.Add("autopilot", arguments =>
        {
            var isOn = arguments.Rest() != "off";
            if (VehicleManager.Instance?.PlayerVehicle.Alive() is not { } car)
                throw new ScriptFailure("the player has no car");
            if (isOn && car.AIBehaviours.Length == 0)
                throw new ScriptFailure("the player has no passenger");
            car.isAutopilotOn = isOn;
            car.assistant = !isOn;
        });
}
