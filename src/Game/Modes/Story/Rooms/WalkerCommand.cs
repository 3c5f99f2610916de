namespace ZarnStudios;

/// <summary>The script command <c>walker on</c>, which lets the computer play on foot.</summary>
public static class WalkerCommand
{
    public static void AddTo(ScriptCommands words) => words.Add("walker", arguments =>
        {
            var isOn = arguments.Rest() != "off";
            if (Characters.MainPlayer.Object.Alive() is not { } player)
                throw new ScriptFailure("the player isn't on foot");
            player.GetOrAddComponent<WalkerAutopilot>().Enabled = isOn;
        });
}
