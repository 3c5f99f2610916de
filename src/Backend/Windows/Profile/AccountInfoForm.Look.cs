namespace Nimbo.UI;

public sealed partial class AccountInfoForm
{
    const int LongestName = 25;

    internal static void Build(RectTransform root)
    {
        const float width = 980f;
        const float rowHeight = 76f;
        const float captionWidth = 270f;
        var page = Kit.Page(root, "ACCOUNT", width, 570f);
        var rows = Kit.Column(page.Content, "Account", 12f).Filling(Sizes.Margin, 110f, Sizes.Margin, 0f);
        var form = root.SceneObject.AddComponent<AccountInfoForm>();

        var line = Kit.Area(rows, "Name line").Sized(0f, rowHeight);
        var shown = Line(line, "Name").Filling();
        form.NicknameLabel = Value(shown);
        Kit.IconButton(shown, Icons.Edit, "Change name", size: 56f).Calls(form, nameof(ShowEditName));
        var edited = Kit.Row(line, "New name", 12f).Filling();
        edited.FillsAcross = false;
        form.EditInput = Kit.Input(edited, "Name", limit: LongestName, name: "Name field")
            .Sized(0f, 68f)
            .Growing()
            .Submits(form, nameof(UpdateNickname));
        Kit.Button(edited, "Cancel", ButtonStyle.Quiet, name: "Keep name").Sized(180f, 68f).AsBack().Calls(form, nameof(ShowNickname));
        Kit.Button(edited, "Save", name: "Save name").Sized(180f, 68f).Calls(form, nameof(UpdateNickname));
        form.UserNamePanel = shown.SceneObject;
        form.EditNamePanel = edited.Hidden().SceneObject;

        form.RegistrationLabel = Value(Line(rows, "Playing since").Sized(0f, rowHeight));
        form.PlayfabIDLabel = Value(Line(rows, "Player ID").Sized(0f, rowHeight));
        form.EntityIDLabel = Value(Line(rows, "Entity ID").Sized(0f, rowHeight));
        var note = Kit.Text(
                page.Content,
                "These IDs only identify you. They can't be used to sign in.",
                Sizes.Caption,
                "Note",
                color: Palette.Muted
            )
            .Sized(620f, 60f)
            .At(0f, 0f, Sizes.Margin, 30f);
        note.MinFontSize = 16f;
        Kit.Button(page.Content, "Sign out", ButtonStyle.Quiet).At(1f, 0f, -Sizes.Margin, 24f).Calls(form, nameof(OnLogout));
        page.Back.Calls(form, nameof(Close));

        static HorizontalLayout Line(Component parent, string caption)
        {
            var card = Kit.Card(parent, caption);
            var row = card.SceneObject.AddComponent<HorizontalLayout>(l =>
            {
                l.Spacing = 16f;
                l.Padding = new(24f, 0f, 10f, 0f);
                l.Alignment = TextAlignment.Left;
                l.FillsAcross = false;
            });
            var label = Kit.Text(row, caption, Sizes.Body, "Caption", color: Palette.Muted).Sized(captionWidth, 40f);
            label.Wraps = false;
            label.MinFontSize = 16f;
            return row;
        }

        static TextLabel Value(Component row)
        {
            var value = Kit.Text(row, "", Sizes.Body, "Value", isBold: true).Sized(0f, 40f).Growing();
            value.Wraps = false;
            value.MinFontSize = 14f;
            value.ReadsMarkup = false;
            return value;
        }
    }
}
