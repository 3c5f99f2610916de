using Nimbo;
using ZarnEngine;

namespace ZarnContent;

/// <summary>The three windows of the sign-in scene.</summary>
static class SignInWindows
{
    const float Width = 620f;

    public static AuthPrefabs Make()
    {
        var scenes = Game.Current.Scenes;
        return new()
        {
            LoginForm = scenes.MakeWindowTemplate("Login", BuildLogin),
            RegisterForm = scenes.MakeWindowTemplate("Registration", BuildRegistration),
            RecoveryForm = scenes.MakeWindowTemplate("Recovery", BuildRecovery),
            Background = scenes.MakeWindowTemplate("Background", root => Kit.Fill(root, "Veil", Palette.Veil).Filling()),
        };
    }

    static void BuildLogin(RectTransform root)
    {
        var cover = Kit.Fill(root, "Cover", Palette.BackLow).Filling().Hidden();
        var panel = Panel(root, "Sign in", out var column);
        SignInScene.AddEntrance(panel);

        var play = Kit.Button(column, "PLAY", ButtonStyle.Accent, Icons.Play).Sized(0f, 96f);
        Kit.Caption(column, "This device remembers your progress.", "Hint");
        Kit.Heading(column, "Or with your account");
        var mail = Kit.Input(column, "E-mail", name: "Mail");
        var password = Kit.Input(column, "Password", isPassword: true);
        var signIn = Kit.Button(column, "Sign in", icon: Icons.Key);
        var ways = Kit.Row(column, "Ways").Sized(0f, Sizes.SmallButtonHeight);
        var register = Kit.Button(ways, "New account", ButtonStyle.Quiet).Growing();
        var forgot = Kit.Button(ways, "Forgot it?", ButtonStyle.Quiet).Growing();
        var custom = Kit.Row(column, "Custom").Sized(0f, Sizes.ButtonHeight);
        var customID = Kit.Input(custom, "Player code", name: "Player code").Sized(300f).Growing();
        var useCustomID = Kit.IconButton(custom, Icons.Right, "Use the code");

        var loading = Kit.Area(root, "Loading").Hidden();
        loading.Pin(new(0.5f, 0f), new(0f, 72f), new(900f, 80f));
        var bar = Kit.ProgressBar(loading, 0f);
        bar.Transform.Parent!.GetComponent<Image>()!.Sized(900f, 14f).At(0.5f, 0f);
        var percent = Kit.Text(loading, "%0", Sizes.Heading, "Percent", isBold: true, alignment: TextAlignment.Middle).Sized(300f, 50f).At(0.5f, 1f);

        var form = root.SceneObject.AddComponent<LoginForm>(f =>
        {
            (f.MailInput, f.PasswordInput, f.CustomIDInput) = (mail, password, customID);
            (f.percentText, f.fillBarImage) = (percent, bar);
            (f.loginPanel, f.loadingPanel, f.fadeDataPanel) = (panel.SceneObject, loading.SceneObject, cover.SceneObject);
        });
        play.Calls(form, nameof(LoginForm.OnLoginWithdeviceID));
        signIn.Calls(form, nameof(LoginForm.OnLoginWithMail));
        register.Calls(form, nameof(LoginForm.OnRegistration));
        forgot.Calls(form, nameof(LoginForm.OnFogotPassword));
        useCustomID.Calls(form, nameof(LoginForm.OnLoginWithCustomID));
        mail.Submits(form, nameof(LoginForm.OnLoginWithMail));
        password.Submits(form, nameof(LoginForm.OnLoginWithMail));
        customID.Submits(form, nameof(LoginForm.OnLoginWithCustomID));
    }

    static void BuildRegistration(RectTransform root)
    {
        Panel(root, "New account", out var column);
        var name = Kit.Input(column, "Name that others see", limit: 25, name: "Name");
        var mail = Kit.Input(column, "E-mail", name: "Mail");
        var password = Kit.Input(column, "Password", isPassword: true);
        var repeat = Kit.Input(column, "Password again", isPassword: true);
        var register = Kit.Button(column, "Register", ButtonStyle.Accent);
        var back = Kit.Button(column, "Back", ButtonStyle.Quiet, Icons.Back);

        var form = root.SceneObject.AddComponent<RegistrationForm>(f => (f.MailInput, f.PasswordInput, f.PasswordRepeatInput, f.DisplayNameInput) = (mail, password, repeat, name));
        register.Calls(form, nameof(RegistrationForm.OnRegister));
        repeat.Submits(form, nameof(RegistrationForm.OnRegister));
        back.Calls(form, nameof(RegistrationForm.ShowLogin)).AsBack();
    }

    static void BuildRecovery(RectTransform root)
    {
        Panel(root, "Forgot your password?", out var column);
        var mail = Kit.Input(column, "E-mail", name: "Mail");
        var send = Kit.Button(column, "Send help", ButtonStyle.Accent);
        var back = Kit.Button(column, "Back", ButtonStyle.Quiet, Icons.Back);

        var form = root.SceneObject.AddComponent<RecoveryForm>(f => f.EmailField = mail);
        send.Calls(form, nameof(RecoveryForm.SendRecovery));
        mail.Submits(form, nameof(RecoveryForm.SendRecovery));
        back.Calls(form, nameof(RecoveryForm.ReturnToLogin)).AsBack();
    }

    /// <summary>At the right, as high as what is in it; the car stays in view.</summary>
    static Image Panel(RectTransform root, string title, out VerticalLayout column)
    {
        var panel = Kit.Panel(root, title).Sized(Width, 300f).At(1f, 0.5f, -96f, 0f);
        column = panel.SceneObject.AddComponent<VerticalLayout>(l => (l.Spacing, l.Padding) = (Sizes.Gap, new(40f, 36f, 40f, 36f)));
        panel.SceneObject.AddComponent<ContentFitter>();
        panel.SceneObject.GetComponent<LayoutElement>()!.PreferredHeight = -1f;
        Kit.Heading(column, title);
        return panel;
    }
}
