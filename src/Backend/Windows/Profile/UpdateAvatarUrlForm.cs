namespace Nimbo.UI;

/// <summary>Form for the web address of the player's picture.</summary>
public sealed class UpdateAvatarUrlForm : Component
{
    [Authored]
    public InputField URLInput = null!;

    [Runtime]
    public IProfile Profile { get; private set; } = null!;

    protected override void OnStart() => Profile = NimboModule.Get<NimboProfileModule>();

    public void UploadUrl()
    {
        if (URLInput.Text.Length == 0)
            return;
        Profile.UpdateAvatarUrl(URLInput.Text, answer =>
        {
            if (!answer.ShowError())
                CleanInput();
        });
    }

    public void CleanInput() => URLInput.Text = "";
}
