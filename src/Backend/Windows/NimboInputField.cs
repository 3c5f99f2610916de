namespace Nimbo.UI.Utils;

/// <summary>Gives access to the input field on the same object.</summary>
public sealed class NimboInputField : Component
{
    [Runtime]
    public InputField InputField { get; private set; } = null!;

    protected override void OnStart() => InputField = GetComponent<InputField>()!;
}
