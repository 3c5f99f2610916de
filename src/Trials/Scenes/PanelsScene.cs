using Nimbo.UI;
using ZarnStudios.UIBase;

namespace ZarnTrials;

/// <summary>Shows panels that appear, disappear and fade, the most common pop-ups, and text that is typed letter by letter.</summary>
static class PanelsScene
{
    const float SlowFade = 2f;

    public static readonly SceneDefinition Definition = new("panels", Build);

    sealed class Page : UIBasePanel;

    sealed class Result : UISubPanel;

    static void Build()
    {
        new SceneObject("Camera") { Tag = "MainCamera" }.AddComponent<Camera>(c =>
            (c.Background, c.BackgroundColor) = (CameraBackground.Color, Palette.BackLow)
        );
        var canvas = Kit.Canvas("Interface");
        canvas.SceneObject.AddComponent<CanvasRoot>();
        var ground = Kit.Cover(canvas, "Panels");
        Kit.TopBar(ground, "PANELS", out var back);
        back.Hidden();
        var columns = Kit.Row(ground, "Columns", Sizes.WideGap)
            .Filling(Sizes.Edge, Sizes.Edge, Sizes.Edge, Sizes.TopBarHeight + Sizes.WideGap);
        var buttons = Kit.Column(columns, "Buttons", 14f).Sized(380f);
        var stage = Kit.Panel(columns, "Stage").Growing();

        var page = MakePanel<Page>(stage, "Page", "A full page", "Hidden, its object sleeps.", Icons.Map, top: 0f);
        var result = MakePanel<Result>(stage, "Result", "A result", "Hidden, it stays awake.", Icons.Trophy, top: 330f);
        Kit.Heading(buttons, "Page");
        Kit.Button(buttons, "Show", name: "Show page").Calls(page.Show);
        Kit.Button(buttons, "Fade in", name: "Fade page in").Calls(() => page.ShowWithFade(SlowFade));
        Kit.Button(buttons, "Fade out", name: "Fade page out").Calls(() => page.HideWithFade(SlowFade));
        Kit.Button(buttons, "Hide", name: "Hide page").Calls(page.Hide);
        Kit.Heading(buttons, "Result");
        Kit.Button(buttons, "Fade in after 1 s", name: "Fade result in").Calls(() => result.ShowWithFadeDelay(0.8f, 1f));
        Kit.Button(buttons, "Hide", name: "Hide result").Calls(result.Hide);

        BuildPopups(Kit.Column(columns, "Pop-ups", 14f).Sized(380f));
        BuildTypedText(stage);

        var figures = Game.Current.NamedValues;
        figures.Offer("pageOpacity", page, () => page.GetComponent<CanvasGroup>()!.Opacity);
        figures.Offer("pageIsActive", page, () => page.IsActiveAndEnabled ? 1 : 0);
        figures.Offer("resultOpacity", result, () => result.GetComponent<CanvasGroup>()!.Opacity);
    }

    static T MakePanel<T>(Component stage, string name, string title, string text, Sprite icon, float top)
        where T : Component, new()
    {
        var card = Kit.Card(stage, name);
        var rect = card.RectOf();
        rect.AnchorMin = new(0f, 1f);
        rect.AnchorMax = new(1f, 1f);
        rect.Pivot = new(0.5f, 1f);
        rect.SizeDelta = new(-2f * Sizes.Margin, 300f);
        rect.AnchoredPosition = new(0f, -Sizes.Margin - top);
        Kit.Icon(card, icon, 110f, Palette.Accent).At(0f, 0.5f, 48f);
        Kit.Heading(card, title).At(0f, 0.5f, 206f, 22f);
        Kit.Caption(card, text).At(0f, 0.5f, 206f, -24f);
        card.SceneObject.AddComponent<CanvasGroup>();
        return card.SceneObject.AddComponent<T>();
    }

    static void BuildPopups(VerticalLayout column)
    {
        Kit.Heading(column, "Pop-ups");
        var answer = Kit.Caption(column, "No answer yet", "Answer");
        Add("Message", p =>
            p.ShowSimplePopup(new("Well driven", "Your best lap is now <color=#FFC53D>1:02.48</color>.", () => answer.Text = "OK"))
        );
        Add("Error", p => p.ShowFabError(new() { Message = "The service doesn't answer." }));
        Add("Question", p =>
            p.ShowYesNoPopup(new("Leave the race?", "You lose the entry fee.", () => answer.Text = "Yes", () => answer.Text = "No"))
        );
        Add("Editor", p => p.ShowEditTextPopup(new("Name of your car", "Lightning", text => answer.Text = text)));
        Add("Loading", p =>
        {
            p.ShowLoadingPopup();
            HideLater(p.HideLoadingPopup);
        });
        Add("Cover", p =>
        {
            p.ShowLoadingFadePopup();
            HideLater(p.HideLoadingFadePopup);
        });

        void Add(string name, Action<PopupViewer> show) => Kit.Button(column, name).Calls(() => show(new()));

        static async void HideLater(Action hide)
        {
            await Delay.Milliseconds(1500);
            hide();
        }
    }

    static void BuildTypedText(Image stage)
    {
        var label = Kit.Text(stage, "", Sizes.Heading, "Typed", isBold: true, alignment: TextAlignment.Middle)
            .Sized(640f, 60f)
            .At(0.5f, 0f, 0f, 36f);
        var typing = stage.SceneObject.AddComponent<TextAnim>(t =>
        {
            t.SetUp(label, secondsBetweenLetters: 0.05f, secondsBetweenTexts: 1f);
            t.stringArray = ["The night is young.", "The road is empty.", "<color=#FF6B1A>Drive.</color>"];
        });
        stage.SceneObject.AddComponent<Starter>(s => s.Typing = typing);
    }

    sealed class Starter : Component
    {
        [Authored]
        public TextAnim Typing = null!;

        protected override void OnStart() => Typing.Init();
    }
}
