namespace ZarnKit;

/// <summary>Switches between the tabs on its object with the gamepad's shoulder buttons, or Page Up and Page Down.</summary>
public sealed class TabTurning : Component
{
    protected override void OnFrame()
    {
        var input = Game.Current.Input;
        var way = Went(input, Key.PageDown, GamepadControl.RightShoulder) - Went(input, Key.PageUp, GamepadControl.LeftShoulder);
        if (way == 0 || Game.Current.Interface.IsTyping)
            return;
        var tabs = GetComponentsInChildren<Toggle>();
        var at = Array.FindIndex(tabs, static tab => tab.IsOn);
        // Ignore tabs behind an open window.
        if (at < 0 || !Game.Current.Interface.CanReach(tabs[at].SceneObject))
            return;
        tabs[(at + way + tabs.Length) % tabs.Length].IsOn = true;
    }

    static int Went(InputState input, Key key, GamepadControl control)
    {
        if (input[key].WentDown)
            return 1;
        for (var i = 0; i < input.Gamepads.Count; i++)
            if (input.Gamepads[i][control].WentDown)
                return 1;
        return 0;
    }
}
