namespace ZarnStudios;

/// <summary>Escape and the gamepad's start button leave the drive as the button on the screen does.</summary>
public sealed class WayBack : Component
{
    [Authored] public Button Button = null!;

    protected override void OnFrame()
    {
        var input = Game.Current.Input;
        if (Game.Current.Interface.IsTyping || !input[Key.Escape].WentDown && !IsStartPressed(input)) return;
        Button.Click();
    }

    static bool IsStartPressed(InputState input)
    {
        for (var i = 0; i < input.Gamepads.Count; i++)
            if (input.Gamepads[i][GamepadControl.Start].WentDown) return true;
        return false;
    }
}
