using Raylib_cs;
using ZarnEngine;

namespace ZarnWindow;

/// <summary>Maps the window library's keys to the game's.</summary>
static class KeyMap
{
    public static readonly (KeyboardKey Theirs, Key Ours)[] Keys = [.. All()];

    public static Key Of(KeyboardKey key)
    {
        foreach (var (theirs, ours) in Keys)
            if (theirs == key)
                return ours;
        return Key.None;
    }

    static IEnumerable<(KeyboardKey, Key)> All()
    {
        for (var i = 0; i < 26; i++)
            yield return (KeyboardKey.A + i, Key.A + i);
        for (var i = 0; i < 9; i++)
            yield return (KeyboardKey.One + i, Key.Digit1 + i);
        for (var i = 0; i < 10; i++)
            yield return (KeyboardKey.Kp0 + i, Key.Numpad0 + i);
        for (var i = 0; i < 12; i++)
            yield return (KeyboardKey.F1 + i, Key.F1 + i);
        yield return (KeyboardKey.Zero, Key.Digit0);
        yield return (KeyboardKey.Space, Key.Space);
        yield return (KeyboardKey.Enter, Key.Enter);
        yield return (KeyboardKey.Tab, Key.Tab);
        yield return (KeyboardKey.Grave, Key.Backquote);
        yield return (KeyboardKey.Apostrophe, Key.Quote);
        yield return (KeyboardKey.Semicolon, Key.Semicolon);
        yield return (KeyboardKey.Comma, Key.Comma);
        yield return (KeyboardKey.Period, Key.Period);
        yield return (KeyboardKey.Slash, Key.Slash);
        yield return (KeyboardKey.Backslash, Key.Backslash);
        yield return (KeyboardKey.LeftBracket, Key.LeftBracket);
        yield return (KeyboardKey.RightBracket, Key.RightBracket);
        yield return (KeyboardKey.Minus, Key.Minus);
        yield return (KeyboardKey.Equal, Key.Equals);
        yield return (KeyboardKey.LeftShift, Key.LeftShift);
        yield return (KeyboardKey.RightShift, Key.RightShift);
        yield return (KeyboardKey.LeftAlt, Key.LeftAlt);
        yield return (KeyboardKey.RightAlt, Key.RightAlt);
        yield return (KeyboardKey.LeftControl, Key.LeftCtrl);
        yield return (KeyboardKey.RightControl, Key.RightCtrl);
        yield return (KeyboardKey.LeftSuper, Key.LeftMeta);
        yield return (KeyboardKey.RightSuper, Key.RightMeta);
        yield return (KeyboardKey.KeyboardMenu, Key.ContextMenu);
        yield return (KeyboardKey.Escape, Key.Escape);
        yield return (KeyboardKey.Left, Key.LeftArrow);
        yield return (KeyboardKey.Right, Key.RightArrow);
        yield return (KeyboardKey.Up, Key.UpArrow);
        yield return (KeyboardKey.Down, Key.DownArrow);
        yield return (KeyboardKey.Backspace, Key.Backspace);
        yield return (KeyboardKey.PageDown, Key.PageDown);
        yield return (KeyboardKey.PageUp, Key.PageUp);
        yield return (KeyboardKey.Home, Key.Home);
        yield return (KeyboardKey.End, Key.End);
        yield return (KeyboardKey.Insert, Key.Insert);
        yield return (KeyboardKey.Delete, Key.Delete);
        yield return (KeyboardKey.CapsLock, Key.CapsLock);
        yield return (KeyboardKey.NumLock, Key.NumLock);
        yield return (KeyboardKey.PrintScreen, Key.PrintScreen);
        yield return (KeyboardKey.ScrollLock, Key.ScrollLock);
        yield return (KeyboardKey.Pause, Key.Pause);
        yield return (KeyboardKey.KpEnter, Key.NumpadEnter);
        yield return (KeyboardKey.KpDivide, Key.NumpadDivide);
        yield return (KeyboardKey.KpMultiply, Key.NumpadMultiply);
        yield return (KeyboardKey.KpAdd, Key.NumpadPlus);
        yield return (KeyboardKey.KpSubtract, Key.NumpadMinus);
        yield return (KeyboardKey.KpDecimal, Key.NumpadPeriod);
        yield return (KeyboardKey.KpEqual, Key.NumpadEquals);
    }
}
