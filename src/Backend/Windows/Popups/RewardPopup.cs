namespace Nimbo.UI;

/// <summary>Shows all that a reward gives.</summary>
public sealed class RewardPopup : Popup
{
    public void OnOk() => Answer(null);

    internal static void Build(RectTransform root)
    {
        var dialog = Kit.Dialog(root, "You get", "", name: "Veil");
        dialog.Title.Alignment = TextAlignment.Middle;
        dialog.Text.Hidden();
        dialog.Content.SceneObject.SetActive(true);
        var tiles = Kit.Grid(dialog.Content, 148f, 148f, "Rewards");
        tiles.Alignment = TextAlignment.Top;
        root.SceneObject.AddComponent<RewardDrawer>(d => d.BundleRoot = tiles.Transform);
        var popup = root.SceneObject.AddComponent<RewardPopup>();
        Kit.Button(dialog.Buttons, "OK", ButtonStyle.Accent).Growing().Calls(popup, nameof(OnOk)).AsBack().AsMain();
    }
}
