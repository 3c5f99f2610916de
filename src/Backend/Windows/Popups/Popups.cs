namespace Nimbo.UI;

/// <summary>Templates of the pop-ups, cards, and loading covers.</summary>
public static class Popups
{
    /// <summary>Sorting order of pop-ups, in front of a scene's own pages.</summary>
    public const int CanvasOrder = 100;

    public static PopupPrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            SimplePopup = scenes.MakeWindowTemplate("Message", SimplePopup.Build),
            YesNoPopup = scenes.MakeWindowTemplate("Question", YesNoPopup.Build),
            EditTextPopup = scenes.MakeWindowTemplate("Edit text", EditTextPopup.Build),
            ItemPopup = scenes.MakeWindowTemplate("Item", ItemPopup.Build),
            RewardPopup = scenes.MakeWindowTemplate("Reward", RewardPopup.Build),
            UserInfoForm = scenes.MakeWindowTemplate("Player card", UserInfoForm.Build),
            ChangeRolePopup = scenes.MakeWindowTemplate("Role", ChangeRolePopup.Build),
            ClanInfoForm = scenes.MakeWindowTemplate("Clan card", ClanInfoForm.Build),
            MessagePopup = scenes.MakeWindowTemplate("Message pop-up", MessagePopup.Build),
            StickersPopup = scenes.MakeWindowTemplate("Stickers", SelectStickerPopup.Build),
            ItemsPopup = scenes.MakeWindowTemplate("Gifts", SelectItemPopup.Build),
            LoadingPopup = scenes.MakeWindowTemplate("Loading cover", BuildLoading),
            FadePopup = scenes.MakeWindowTemplate("Fade cover", BuildFade),
        };
    }

    /// <summary>Creates the canvas for windows in scenes without a <see cref="CanvasRoot"/>.</summary>
    public static SceneObject MakeCanvas() => Game.Current.Scenes.MakeWindowTemplate("Windows", static root =>
        {
            root.SceneObject.AddComponent<Canvas>(c => c.SortingOrder = CanvasOrder);
            root.SceneObject.AddComponent<CanvasRoot>();
        });

    static void BuildLoading(RectTransform root)
    {
        Kit.Fill(root, "Veil", Palette.Veil).Filling();
        Kit.Spinner(root);
        root.SceneObject.AddComponent<FadeIn>();
    }

    /// <summary>Builds a cover that is opaque from its first frame on, to hide changes behind it.</summary>
    static void BuildFade(RectTransform root)
    {
        Kit.Cover(root, "Cover");
        Kit.Spinner(root);
    }
}
