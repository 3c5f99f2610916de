using Nimbo.UI;
using ZarnEngine;

namespace Nimbo;

public sealed class RecoveryForm : Component
{
    [Authored] public InputField EmailField = null!;

    static PopupViewer Popups => new();

    protected override void OnDisabled() => Clear();

    public void SendRecovery()
    {
        if (EmailField.Text.Length == 0) Popups.ShowSimplePopup(new("Error", "Invalid inputs"));
        else NimboModule.Get<NimboAuthModule>().SendPasswordRecovery(EmailField.Text, OnRecoverySent);
    }

    void OnRecoverySent(NimboBaseResult result) => Popups.ShowSimplePopup(result.IsSuccess
        ? new("Success", AuthTXTHandler.GetRecoveryMessage(EmailField.Text), Clear)
        : new("Error", result.Error!.Message));

    public void ReturnToLogin()
    {
        UIView.ShowWindow(NimboScriptable.Get<AuthPrefabs>().LoginForm);
        SceneObject.SetActive(false);
    }

    public void Clear() => EmailField.Text = "";
}
