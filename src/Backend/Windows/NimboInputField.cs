namespace Nimbo.UI.Utils;

/// <summary>The place where the layer's text fields can handle what was typed.</summary>
public sealed class NimboInputField : Component
{
    [Runtime]
    public InputField InputField { get; private set; } = null!;

    protected override void OnStart()
    {
        InputField = GetComponent<InputField>()!;
        InputField.OnEndEdit.AddListener(OnEndEdit);
    }

    void OnEndEdit(string text) { }
}
