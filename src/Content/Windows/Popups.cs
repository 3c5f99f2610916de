using Nimbo;
using Nimbo.UI;
using ZarnEngine;
using ZarnStudios;

namespace ZarnContent;

/// <summary>Covers and messages over everything else.</summary>
static class Popups
{
    /// <summary>Above everything that scenes put on canvases of their own.</summary>
    const int CanvasOrder = 100;

    public static PopupPrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            SimplePopup = scenes.MakeWindowTemplate("Message", BuildMessage),
            YesNoPopup = scenes.MakeWindowTemplate("Question", BuildQuestion),
            EditTextPopup = scenes.MakeWindowTemplate("Edit text", BuildEditor),
            ItemPopup = scenes.MakeWindowTemplate("Item", BuildItem),
            LoadingPopup = scenes.MakeWindowTemplate("Loading cover", BuildLoading),
            FadePopup = scenes.MakeWindowTemplate("Fade cover", BuildFade),
        };
    }

    /// <summary>For scenes that mark no canvas of theirs.</summary>
    public static SceneObject MakeCanvas() => Game.Current.Scenes.MakeWindowTemplate("Windows", static root =>
    {
        root.SceneObject.AddComponent<Canvas>(c => c.SortingOrder = CanvasOrder);
        root.SceneObject.AddComponent<CanvasRoot>();
    });

    /// <summary>The game's own notices, above all windows. Each scene with the game's panels has one.</summary>
    public static PopupPanel AddNotices()
    {
        var root = Kit.Area(Kit.Canvas("Notices", CanvasOrder), "Notice").Filling();
        var dialog = Kit.Dialog(root, "", "", name: "Veil");
        var again = Kit.Button(dialog.Buttons, "Try again", ButtonStyle.Accent).AsBack().AsMain();
        root.SceneObject.AddComponent<CanvasGroup>();
        return root.SceneObject.AddComponent<PopupPanel>(p => (p.topText, p.descText, p.confirmButton) = (dialog.Title, dialog.Text, again)).Hidden();
    }

    static void BuildMessage(RectTransform root)
    {
        var dialog = Kit.Dialog(root, "", "", name: "Veil");
        var popup = root.SceneObject.AddComponent<SimplePopup>(p => (p.Title, p.Body) = (dialog.Title, dialog.Text));
        Kit.Button(dialog.Buttons, "OK", ButtonStyle.Accent).Calls(popup, nameof(SimplePopup.OnOk)).AsBack().AsMain();
    }

    static void BuildQuestion(RectTransform root)
    {
        var dialog = Kit.Dialog(root, "", "", name: "Veil");
        var popup = root.SceneObject.AddComponent<YesNoPopup>(p => (p.Title, p.Body) = (dialog.Title, dialog.Text));
        Kit.Button(dialog.Buttons, "No", ButtonStyle.Quiet).Calls(popup, nameof(YesNoPopup.OnNo)).AsBack();
        Kit.Button(dialog.Buttons, "Yes", ButtonStyle.Accent).Calls(popup, nameof(YesNoPopup.OnYes)).AsMain();
    }

    static void BuildEditor(RectTransform root)
    {
        var dialog = Kit.Dialog(root, "", "", name: "Veil");
        dialog.Text.Hidden();
        dialog.Content.SceneObject.SetActive(true);
        var input = Kit.Input(dialog.Content, "", name: "Input");
        var popup = root.SceneObject.AddComponent<EditTextPopup>(p => (p.Title, p.Input) = (dialog.Title, input));
        input.Submits(popup, nameof(EditTextPopup.SaveHandler));
        Kit.Button(dialog.Buttons, "Cancel", ButtonStyle.Quiet).Calls(popup, nameof(EditTextPopup.NoHandler)).AsBack();
        Kit.Button(dialog.Buttons, "Save", ButtonStyle.Accent).Calls(popup, nameof(EditTextPopup.SaveHandler)).AsMain();
    }

    static void BuildItem(RectTransform root)
    {
        var dialog = Kit.Dialog(root, "", "", width: 620f, name: "Veil");
        dialog.Title.Alignment = TextAlignment.Middle;
        dialog.Text.Hidden();
        dialog.Content.SceneObject.SetActive(true);
        var frame = Kit.Card(dialog.Content, "Item").Sized(0f, 260f);
        var icon = Kit.Fill(frame, "Icon", Color.White).FillingAll(24f);
        icon.KeepsAspect = true;
        var popup = root.SceneObject.AddComponent<ItemPopup>(p => (p.Title, p.ItemIcon) = (dialog.Title, icon));
        Kit.Button(dialog.Buttons, "OK", ButtonStyle.Accent).Growing().Calls(popup, nameof(ItemPopup.OnOk)).AsBack().AsMain();
    }

    static void BuildLoading(RectTransform root)
    {
        Kit.Fill(root, "Veil", Palette.Veil).Filling();
        Kit.Spinner(root);
        root.SceneObject.AddComponent<Appearing>();
    }

    /// <summary>Hides what changes behind it at once, from its first frame on.</summary>
    static void BuildFade(RectTransform root)
    {
        Kit.Page(root, "Cover");
        Kit.Spinner(root, 80f);
    }
}
