namespace Nimbo.UI.Utils;

/// <summary>Hook for handling the text entered into an input field. It does nothing yet.</summary>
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
