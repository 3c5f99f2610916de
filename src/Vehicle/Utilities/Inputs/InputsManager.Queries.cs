namespace Utilities.Inputs;

public static partial class InputsManager
{
    /// <summary>Throws if two inputs have the same name.</summary>
    public static Dictionary<string, int> GetInputsNamesAndIndexesAsDictionary()
    {
        if (indexes is not null && DataLoaded)
            return indexes;
        var found = new Dictionary<string, int>(StringComparer.Ordinal);
        for (var i = 0; i < Count; i++)
            if (!string.IsNullOrEmpty(Inputs[i].Name))
                found.Add(Inputs[i].Name, i);
        return indexes = found;
    }

    /// <summary>Returns −1 for an unknown name.</summary>
    public static int IndexOf(string name)
    {
        if (string.IsNullOrEmpty(name))
            throw new ArgumentException("The input name cannot be empty or `null`", nameof(name));
        return GetInputsNamesAndIndexesAsDictionary().GetValueOrDefault(name, -1);
    }

    public static int GetInputIndex(string name) =>
        IndexOf(name) is >= 0 and var index
            ? index
            : throw new ArgumentException($"We couldn't find an input with the name of `{name}` in the inputs list!");

    public static int GetInputIndex(int index) =>
        index >= 0 && index < Count ? index : throw new ArgumentOutOfRangeException(nameof(index));

    public static Input GetInput(string name) => Inputs[GetInputIndex(name)];

    // ---- Input values of this frame; without a gamepad index, the default gamepad is read ----

    public static float InputValue(string name, int? gamepadIndex = null) => InputValue(GetInputIndex(name), gamepadIndex);

    /// <summary>Returns 0 for a negative index.</summary>
    public static float InputValue(int index, int? gamepadIndex = null)
    {
        CheckStarted();
        return index < 0
            ? 0f
            : InputUtilities.Value(keyboardAccess, gamepadAccess, GetInputIndex(index), gamepadIndex ?? DefaultGamepadIndexFallback);
    }

    public static bool InputPress(string name, int? gamepadIndex = null) => Flags(GetInputIndex(name), gamepadIndex).Press;

    public static bool InputDown(string name, int? gamepadIndex = null) => Flags(GetInputIndex(name), gamepadIndex).Down;

    public static bool InputDown(int index, int? gamepadIndex = null) => Flags(GetInputIndex(index), gamepadIndex).Down;

    public static bool InputUp(string name, int? gamepadIndex = null) => Flags(GetInputIndex(name), gamepadIndex).Up;

    public static bool InputDoublePress(string name, int? gamepadIndex = null) => Flags(GetInputIndex(name), gamepadIndex).DoublePress;

    static Components.ControlFlags Flags(int index, int? gamepadIndex)
    {
        CheckStarted();
        return InputUtilities.Flags(keyboardAccess, gamepadAccess, index, gamepadIndex ?? DefaultGamepadIndexFallback);
    }
}
