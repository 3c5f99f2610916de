namespace Nimbo.UI;

/// <summary>The form for founding a clan.</summary>
public sealed class CreateClanForm : BaseClanScreen
{
    /// <summary>Maximum length that the service accepts.</summary>
    internal const int MaxNameLength = 25;

    /// <summary>Maximum length that the service accepts.</summary>
    internal const int MaxDescriptionLength = 300;

    [Authored]
    public InputField NameInput = null!;

    [Authored]
    public InputField DescriptionInput = null!;

    [Authored]
    public ClanAvatarSelector AvatarSelector = null!;

    [Authored]
    public Toggle VisibilityToggle = null!;

    [Authored]
    public Button CreateButton = null!;

    [Runtime]
    public IClan NimboClan { get; private set; } = null!;

    protected override void OnCreated() => NimboClan = NimboModule.Get<NimboClanModule>();

    /// <summary>Starts with a random badge. The text fields keep their contents.</summary>
    public override void Show()
    {
        base.Show();
        CreateButton.Interactable = true;
        AvatarSelector.Load(NimboScriptable.Get<ClanIcons>().RandomBadge());
    }

    public bool ValidInputs()
    {
        string? missing;
        if (string.IsNullOrWhiteSpace(NameInput.Text))
            missing = "Give your clan a name.";
        else
            missing = string.IsNullOrWhiteSpace(DescriptionInput.Text) ? "Describe your clan." : null;
        if (missing is null)
            return true;
        new PopupViewer().ShowSimplePopup(new("Error", missing));
        return false;
    }

    public void CreateClan()
    {
        if (!CreateButton.Interactable || !ValidInputs())
            return;
        CreateButton.Interactable = false;
        NimboClan.CreateClan(
            new()
            {
                DisplayName = NameInput.Text,
                Description = DescriptionInput.Text,
                AvatarInfo = AvatarSelector.GetAvatarInfo(),
                Visibility = VisibilityToggle.IsOn ? ClanVisibility.OPEN : ClanVisibility.BY_REQUEST,
            },
            answer =>
            {
                if (!IsDestroyed)
                    CreateButton.Interactable = true;
                new PopupViewer().ShowSimplePopup(
                    answer.IsSuccess
                        ? new("Success", "Congratulations! You have successfully created a clan", OnClanCreated)
                        : new("Error", answer.Error!.ForPlayer)
                );
            }
        );
    }

    public void OnClanCreated() => OnBack?.Invoke();

    public void ReturnBack() => OnBack?.Invoke();

    internal static CreateClanForm Add(Component window) => Add<CreateClanForm>(window, "CREATE A CLAN", static (area, form) =>
        {
            var column = Kit.Column(area, "Form").Filling();
            form.NameInput = Kit.Input(column, "Clan name", limit: MaxNameLength, name: "Name");
            form.DescriptionInput = Kit.Input(column, "About the clan", limit: MaxDescriptionLength, name: "Description");
            form.AvatarSelector = ClanAvatarSelector.Add(column);
            form.VisibilityToggle = Kit.ToggleRow(
                column,
                "Open to everyone",
                isOn: true,
                detail: "If it's off, players have to ask to join."
            );
            form.CreateButton = Kit.Button(column, "Create", ButtonStyle.Accent, Icons.Check).Calls(form, nameof(CreateClan));
        });
}
