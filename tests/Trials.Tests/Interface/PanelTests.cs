using ZarnStudios.UIBase;

namespace TrialsTests;

public class PanelTests
{
    [Fact]
    public void Hiding_a_panel_during_a_fade_keeps_it_hidden()
    {
        using var play = new SceneGame("panels");
        play.Click("Hide page");
        play.Click("Fade page in");
        play.Seconds(1f);
        Assert.InRange(play.Figure("pageOpacity"), 0.1, 0.95);
        play.Click("Hide page");
        play.Seconds(3f);
        Assert.Equal((0, 0), (play.Figure("pageOpacity"), play.Figure("pageIsActive")));

        play.Click("Show page");
        play.Click("Fade page out");
        play.Seconds(1f);
        play.Click("Show page");
        play.Seconds(3f);
        Assert.Equal((1, 1), (play.Figure("pageOpacity"), play.Figure("pageIsActive")));
    }

    [Fact]
    public void A_delayed_result_takes_input_once_it_is_visible()
    {
        using var play = new SceneGame("panels");
        var group = SceneObject.Find("Result")!.GetComponent<CanvasGroup>()!;
        play.Click("Fade result in");
        play.Seconds(0.9f);
        Assert.Equal(0f, group.Opacity);
        play.Click("Hide result");
        play.Click("Fade result in");
        play.Seconds(1.7f);
        Assert.False(group.Interactable);
        play.Seconds(0.2f);
        Assert.Equal((1f, true, true), (group.Opacity, group.Interactable, group.BlocksPointer));
    }

    [Fact]
    public void Typed_texts_follow_each_other()
    {
        using var play = new SceneGame("panels");
        var typing = SceneObject.FindFirst<TextAnim>()!;
        var label = SceneObject.Find("Typed")!.GetComponent<TextLabel>()!;
        typing.stringArray = ["Go!", "<b>Brake</b>"];
        typing.Init();
        typing.Init(); // Stops the first run.
        var seen = new List<int>();
        for (var i = 0; i < 15; i++)
        {
            seen.Add(label.VisibleCharacters);
            play.Seconds(1f / 60f);
        }
        Assert.Equal([0, 1, 2, 3], seen.Distinct());
        Assert.True(typing.completed);

        play.Seconds(0.9f);
        Assert.Equal("<b>Brake</b>", label.Text);
        typing.completeCheck = true;
        play.Seconds(0.1f);
        Assert.Equal(5, label.VisibleCharacters);
    }

    sealed class Page : UIBasePanel;

    sealed class Pages : UIBaseManager
    {
        public Task<UIBasePanel> Open(string address, bool stays = false) => ShowAsync(new(address), stays);

        public void CloseAll(bool includePersistent) => HideAll(includePersistent);

        public void Order(UIBasePanel? first) => RefreshSibling(first);
    }

    [Fact]
    public void Pooled_panels_are_loaded_once_and_stacked()
    {
        using var play = new SceneGame("panels");
        foreach (var name in (string[])["Map", "Shop", "Notice"])
            play.Game.Assets.Register(name, () => play.Game.Scenes.MakeWindowTemplate(name, root =>
                {
                    root.SceneObject.AddComponent<CanvasGroup>();
                    root.SceneObject.AddComponent<Page>();
                }));
        var pages = SceneObject.Find("Interface")!.AddComponent<Pages>();

        var asked = new[] { pages.Open("Map"), pages.Open("Notice", stays: true), pages.Open("Map"), pages.Open("Shop") };
        play.Seconds(0.1f);
        var opened = asked
            .Select(a =>
                a.IsCompletedSuccessfully ? a.GetAwaiter().GetResult() : throw new InvalidOperationException("It is still loading.")
            )
            .ToArray();
        var (map, notice, shop) = (opened[0], opened[1], opened[3]);
        Assert.Same(map, opened[2]);

        pages.Order(map);
        Assert.True(shop.Transform.SiblingIndex < map.Transform.SiblingIndex && map.Transform.SiblingIndex < notice.Transform.SiblingIndex);
        pages.CloseAll(includePersistent: false);
        Assert.Equal((false, false, true), (map.IsActiveAndEnabled, shop.IsActiveAndEnabled, notice.IsActiveAndEnabled));
        pages.CloseAll(includePersistent: true);
        Assert.False(notice.IsActiveAndEnabled);
    }
}
