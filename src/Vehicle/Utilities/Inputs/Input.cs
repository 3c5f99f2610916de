namespace Utilities.Inputs;

/// <summary>A named control of the game, such as "Steering Wheel", with a main and an alternative set of bindings.</summary>
public sealed class Input
{
    bool isTrimmed;

    public string Name { get; set; } = "";
    public InputType Type { get; set; }
    public InputAxis Main { get; set; } = new();
    public InputAxis Alt { get; set; } = new();
    public InputInterpolation Interpolation { get; set; }

    /// <summary>Output value at the negative end (x) and at the positive end (y).</summary>
    public Utility.SerializableVector2 ValueInterval { get; set; }

    /// <summary>Whether the negative and the positive end are swapped.</summary>
    public bool Invert { get; set; }

    public void Start()
    {
        if (!isTrimmed)
            Trim();
        isTrimmed = true;
    }

    /// <summary>
    /// Moves an alternative binding into an empty main slot. Also clears the negative bindings of a button, which has only a positive side.
    /// </summary>
    public void Trim()
    {
        Main ??= new();
        Alt ??= new();
        if (Main.Positive == Key.None)
        {
            Main.Positive = Alt.Positive;
            Alt.Positive = Key.None;
        }
        if (Main.GamepadPositive == GamepadBinding.None)
        {
            Main.GamepadPositive = Alt.GamepadPositive;
            Alt.GamepadPositive = GamepadBinding.None;
        }
        if (Main.Negative == Key.None)
        {
            Main.Negative = Alt.Negative;
            Alt.Negative = Key.None;
        }
        if (Main.GamepadNegative == GamepadBinding.None)
        {
            Main.GamepadNegative = Alt.GamepadNegative;
            Alt.GamepadNegative = GamepadBinding.None;
        }
        if (Type != InputType.Button)
            return;
        ValueInterval = new(0f, ValueInterval.Y);
        Main.Negative = Alt.Negative = Key.None;
        Main.GamepadNegative = Alt.GamepadNegative = GamepadBinding.None;
    }
}
