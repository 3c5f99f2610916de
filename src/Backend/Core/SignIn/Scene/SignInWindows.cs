namespace Nimbo;

/// <summary>The three windows of the sign-in scene.</summary>
public static class SignInWindows
{
    const float Width = 620f;

    public static AuthPrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            LoginForm = scenes.MakeWindowTemplate("Login", LoginForm.Build),
            RegisterForm = scenes.MakeWindowTemplate("Registration", RegistrationForm.Build),
            RecoveryForm = scenes.MakeWindowTemplate("Recovery", RecoveryForm.Build),
            Background = scenes.MakeWindowTemplate("Background", root => Kit.Fill(root, "Veil", Palette.Veil).Filling()),
        };
    }

    /// <summary>Creates a panel at the right edge, as high as its content. The car stays in view.</summary>
    internal static Image Panel(RectTransform root, string title, out VerticalLayout column)
    {
        var panel = Kit.Panel(root, title).Sized(Width, 300f).At(1f, 0.5f, -96f, 0f);
        column = panel.SceneObject.AddComponent<VerticalLayout>(l => (l.Spacing, l.Padding) = (Sizes.Gap, new(40f, 36f, 40f, 36f)));
        panel.SceneObject.AddComponent<ContentFitter>();
        panel.SceneObject.GetComponent<LayoutElement>()!.PreferredHeight = -1f;
        Kit.Heading(column, title);
        return panel;
    }
}
