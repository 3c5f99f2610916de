namespace ZarnStudios;

/// <summary>Names the key of a button that takes no focus, or the gamepad's control while one is in hand.</summary>
public sealed class KeyHint : Component
{
    [Authored] public TextLabel Label = null!;
    public string KeyName = "", ControlName = "";

    protected override void OnFrame() => Label.Text = Game.Current.Input.GamepadInHand is null ? KeyName : ControlName;

    public static KeyHint Add(Component button, string key, string control)
    {
        var plate = Kit.Fill(button, "Key", Palette.BackLow with { A = 0.6f }, 7f).Sized(58f, 26f);
        plate.CatchesPointer = false;
        var label = Kit.Area(plate, "Name").SceneObject.AddComponent<TextLabel>(l =>
            (l.Text, l.FontSize, l.IsBold, l.Color, l.Wraps, l.CatchesPointer) = (key, 18f, true, Palette.Text, false, false)).Filling();
        return plate.SceneObject.AddComponent<KeyHint>(h => (h.Label, h.KeyName, h.ControlName) = (label, key, control));
    }
}
