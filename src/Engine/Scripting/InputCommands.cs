using System.Collections;
using System.Numerics;

namespace ZarnEngine;

/// <summary>Script commands that stand in for the player's keyboard, mouse, touch screen and gamepads.</summary>
sealed class InputCommands(Game game)
{
    /// <summary>Frames that a tap lasts, which is long enough for a physics step to see it.</summary>
    const int TapFrames = 3;

    readonly List<Gamepad> gamepads = [];

    enum Press
    {
        Down,
        Up,
        Tap,
        Move,
    }

    enum Device
    {
        Keys,
        Gamepad,
        Touch,
    }

    public static void AddTo(ScriptCommands commands, Game game)
    {
        var devices = new InputCommands(game);
        commands.Add("key", devices.PressKey);
        commands.Add("axis", devices.MoveAxis);
        commands.Add("type", devices.Type);
        commands.Add("pointer", devices.UsePointer);
        commands.Add("finger", devices.UseFinger);
        commands.Add("wheel", devices.TurnWheel);
        commands.Add("click", devices.Click);
        commands.Add("choose", devices.Choose);
    }

    IEnumerator PressKey(ScriptArguments arguments)
    {
        var key = arguments.Choice<Key>("the key");
        var press = arguments.Choice<Press>("the action");
        arguments.End();
        if (press == Press.Move)
            throw new ScriptFailure("a key can't be moved");
        return Do(press, isDown => game.Input.Set(key, isDown));
    }

    /// <summary>Waits for the text to arrive, because the script's next line may choose another text field.</summary>
    IEnumerator Type(ScriptArguments arguments)
    {
        game.Input.Type(arguments.Rest());
        yield return null;
    }

    IEnumerator UsePointer(ScriptArguments arguments)
    {
        var (x, y) = (arguments.Number("X"), arguments.Number("Y"));
        var press = arguments.Choice<Press>("what to do there");
        var named = arguments.Rest();
        var button = named == "" ? MouseButton.Left : new ScriptArguments(named).Choice<MouseButton>("the button");
        game.Input.MovePointer(new(x, game.Drawing.Height - y));
        return Do(press, isDown => game.Input.Set(button, isDown));
    }

    /// <summary>Several fingers can touch the screen at once, each with its own number.</summary>
    IEnumerator UseFinger(ScriptArguments arguments)
    {
        var number = (int)arguments.Number("the finger");
        var position = new Vector2(arguments.Number("X"), game.Drawing.Height - arguments.Number("Y"));
        var press = arguments.Choice<Press>("what to do there");
        arguments.End();
        return Do(press == Press.Move ? Press.Down : press, isDown => game.Input.SetFinger(number, position, isDown));
    }

    IEnumerator TurnWheel(ScriptArguments arguments)
    {
        var notches = arguments.Number("the notches");
        arguments.End();
        game.Input.TurnWheel(notches);
        yield return null;
    }

    IEnumerator Click(ScriptArguments arguments)
    {
        var widget = arguments.Text("the widget");
        arguments.End();
        if (game.Interface.FindClickPoint(widget, out var reason) is not { } point)
            throw new ScriptFailure(reason);
        game.Input.MovePointer(point);
        return Do(Press.Tap, isDown => game.Input.Set(MouseButton.Left, isDown));
    }

    /// <summary>Presses a widget like a player without a mouse.</summary>
    IEnumerator Choose(ScriptArguments arguments)
    {
        var name = arguments.Text("the widget");
        var device = arguments.Choice<Device>("the device");
        arguments.End();
        return device == Device.Touch ? new ScriptedFinger(game).Tap(name) : Choose(name, device);
    }

    /// <summary>
    /// Moves the focus to a widget with the arrow keys or a gamepad and presses it. A text field only needs the focus.
    /// </summary>
    IEnumerator Choose(string name, Device device)
    {
        const int maxArrows = 60;
        var focus = game.Interface.Focus;
        for (var i = 0; ; i++)
        {
            if (game.Interface.FindFocusable(name) is not { } target)
                throw new ScriptFailure($"no arrow leads to \"{name}\": it isn't visible or can't be focused");
            if (ReferenceEquals(focus.Current, target) && focus.IsVisible)
                break;
            if (i == maxArrows || focus.ArrowTo(target) is not { } arrow)
                throw new ScriptFailure(
                    $"no arrow leads from {(focus.Current is { } at ? Reach.PathOf(at.SceneObject) : "nowhere")} to \"{name}\""
                );
            var (key, control) = arrow switch
            {
                { X: > 0f } => (Key.RightArrow, GamepadControl.DpadRight),
                { X: < 0f } => (Key.LeftArrow, GamepadControl.DpadLeft),
                { Y: > 0f } => (Key.UpArrow, GamepadControl.DpadUp),
                _ => (Key.DownArrow, GamepadControl.DpadDown),
            };
            for (var taps = Tap(device, key, control); taps.MoveNext(); )
                yield return null;
        }
        if (focus.Current is InputField)
            yield break;
        for (var taps = Tap(device, Key.Enter, GamepadControl.South); taps.MoveNext(); )
            yield return null;
    }

    IEnumerator Tap(Device device, Key key, GamepadControl control)
    {
        if (device == Device.Keys)
            return Do(Press.Tap, isDown => game.Input.Set(key, isDown));
        var gamepad = GamepadAt(1);
        return Do(Press.Tap, isDown => gamepad.Set(control, isDown ? 1f : 0f));
    }

    static IEnumerator Do(Press press, Action<bool> set)
    {
        if (press is Press.Down or Press.Tap)
            set(true);
        if (press == Press.Tap)
            for (var i = 0; i < TapFrames; i++)
                yield return null;
        if (press is not (Press.Up or Press.Tap))
            yield break;
        set(false);
        yield return null;
    }

    /// <summary>Returns a gamepad. If needed, connects it and all those with lower numbers.</summary>
    Gamepad GamepadAt(int number)
    {
        if (number is < 1 or > 8)
            throw new ScriptFailure("gamepads are numbered 1 to 8");
        while (gamepads.Count < number)
            gamepads.Add(game.Input.Connect("Script"));
        return gamepads[number - 1];
    }

    void MoveAxis(ScriptArguments arguments)
    {
        var name = arguments.Text("the axis");
        var value = arguments.Number("its value");
        var number = arguments.Rest();
        var gamepad = GamepadAt(number == "" ? 1 : (int)new ScriptArguments(number).Number("the gamepad"));
        switch (name.ToLowerInvariant())
        {
            case "leftstickx":
                gamepad.SetAxis(GamepadControl.LeftStickLeft, GamepadControl.LeftStickRight, value);
                break;
            case "leftsticky":
                gamepad.SetAxis(GamepadControl.LeftStickDown, GamepadControl.LeftStickUp, value);
                break;
            case "rightstickx":
                gamepad.SetAxis(GamepadControl.RightStickLeft, GamepadControl.RightStickRight, value);
                break;
            case "rightsticky":
                gamepad.SetAxis(GamepadControl.RightStickDown, GamepadControl.RightStickUp, value);
                break;
            default:
                gamepad.Set(new ScriptArguments(name).Choice<GamepadControl>("the axis"), value);
                break;
        }
    }
}
