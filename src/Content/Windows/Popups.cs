using Nimbo;
using Nimbo.UI;
using ZarnEngine;

namespace ZarnContent;

/// <summary>Covers and messages over everything else.</summary>
static class Popups
{
    public static PopupPrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            SimplePopup = scenes.MakeWindowTemplate("Message", BuildMessage),
            LoadingPopup = scenes.MakeWindowTemplate("Loading cover", root => BuildCover(root, Palette.Veil)),
            FadePopup = scenes.MakeWindowTemplate("Fade cover", root => BuildCover(root, Palette.BackLow)),
        };
    }

    static void BuildMessage(RectTransform root)
    {
        var dialog = Kit.Dialog(root, "", "", name: "Veil");
        var popup = root.SceneObject.AddComponent<SimplePopup>(p => (p.Title, p.Body) = (dialog.Title, dialog.Text));
        Kit.Button(dialog.Buttons, "OK", ButtonStyle.Accent).Calls(popup, nameof(SimplePopup.OnOk));
    }

    static void BuildCover(RectTransform root, Color color)
    {
        Kit.Fill(root, "Veil", color).Filling();
        var ring = Kit.Icon(root, Icons.Refresh, 96f, Palette.Accent).At(0.5f, 0.5f);
        ring.SceneObject.AddComponent<Spinner>();
    }
}
