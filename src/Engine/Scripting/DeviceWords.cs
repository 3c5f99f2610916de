using System.Collections;
using System.Numerics;

namespace ZarnEngine;

/// <summary>Script words that do what a player's hands do.</summary>
sealed class DeviceWords(Game game)
{
    /// <summary>Long enough for a physics step to see it.</summary>
    const int TapFrames = 3;

    Gamepad? gamepad;

    enum Press { Down, Up, Tap, Move }

    public static void AddTo(ScriptWords words, Game game)
    {
        var devices = new DeviceWords(game);
        words.Add("key", devices.PressKey);
        words.Add("axis", devices.MoveAxis);
        words.Add("type", devices.Type);
        words.Add("pointer", devices.UsePointer);
        words.Add("wheel", devices.TurnWheel);
        words.Add("click", devices.Click);
    }

    IEnumerator PressKey(ScriptArguments arguments)
    {
        var key = arguments.Choice<Key>("the key");
        var press = arguments.Choice<Press>("what to do with it");
        arguments.End();
        if (press == Press.Move) throw new ScriptFailure("a key can't be moved");
        return Do(press, isDown => game.Input.Set(key, isDown));
    }

    /// <summary>It has arrived before the next line may choose another field.</summary>
    IEnumerator Type(ScriptArguments arguments)
    {
        game.Input.Type(arguments.Rest());
        yield return null;
    }

    IEnumerator UsePointer(ScriptArguments arguments)
    {
        var (x, y) = (arguments.Number("X"), arguments.Number("Y"));
        var press = arguments.Choice<Press>("what to do there");
        arguments.End();
        game.Input.MovePointer(new(x, game.Drawing.Height - y));
        return Do(press, isDown => game.Input.Set(MouseButton.Left, isDown));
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
        if (game.Interface.FindClickPoint(widget, out var reason) is not { } point) throw new ScriptFailure(reason);
        game.Input.MovePointer(point);
        return Do(Press.Tap, isDown => game.Input.Set(MouseButton.Left, isDown));
    }

    static IEnumerator Do(Press press, Action<bool> set)
    {
        if (press is Press.Down or Press.Tap) set(true);
        if (press == Press.Tap)
            for (var i = 0; i < TapFrames; i++) yield return null;
        if (press is not (Press.Up or Press.Tap)) yield break;
        set(false);
        yield return null;
    }

    void MoveAxis(ScriptArguments arguments)
    {
        gamepad ??= game.Input.Connect("Script");
        var name = arguments.Text("the axis");
        var value = arguments.Number("its value");
        arguments.End();
        switch (name.ToLowerInvariant())
        {
            case "leftstickx": gamepad.SetAxis(GamepadControl.LeftStickLeft, GamepadControl.LeftStickRight, value); break;
            case "leftsticky": gamepad.SetAxis(GamepadControl.LeftStickDown, GamepadControl.LeftStickUp, value); break;
            case "rightstickx": gamepad.SetAxis(GamepadControl.RightStickLeft, GamepadControl.RightStickRight, value); break;
            case "rightsticky": gamepad.SetAxis(GamepadControl.RightStickDown, GamepadControl.RightStickUp, value); break;
            default: gamepad.Set(new ScriptArguments(name).Choice<GamepadControl>("the axis"), value); break;
        }
    }
}
