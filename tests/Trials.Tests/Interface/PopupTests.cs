using Nimbo;
using Nimbo.UI;

namespace TrialsTests;

public class PopupTests
{
    static readonly PopupViewer Viewer = new();

    static PopupPrefabs Templates => NimboScriptable.Get<PopupPrefabs>();

    static bool IsOpen(SceneObject template) => UIView.GetInstance(template) is { ActiveInHierarchy: true };

    [Fact]
    public void Only_the_latest_request_is_answered_and_only_once()
    {
        using var play = new SceneGame("panels");
        var answers = new List<string>();
        Viewer.ShowSimplePopup(new("First", "", () => answers.Add("first")));
        Viewer.ShowSimplePopup(new("Second", "Text", () => answers.Add("second")));
        play.Seconds(0.3f);
        Assert.Equal("Second", play.Text("Message(Clone)"));
        play.Click("OK");
        Assert.Equal(["second"], answers);
        Assert.False(IsOpen(Templates.SimplePopup));

        // Closing a message may open the next one in the same window.
        Viewer.ShowSimplePopup(new("Third", "", () => Viewer.ShowFabError(new() { Message = "X" })));
        play.Seconds(0.3f);
        play.Click("OK");
        Assert.True(IsOpen(Templates.SimplePopup));
        Assert.Equal("Error", play.Text("Message(Clone)"));
        play.Seconds(0.3f);
        play.Click("OK");
        Assert.False(IsOpen(Templates.SimplePopup));
    }

    [Fact]
    public void A_message_stays_above_covers_and_also_answers_a_joined_request()
    {
        using var play = new SceneGame("panels");
        var answers = new List<string>();
        foreach (var title in (string[])["Cause", "Effect"])
            Viewer.ShowOrJoinSimplePopup(new(title, "", () => answers.Add(title)));
        Viewer.ShowLoadingFadePopup();
        Viewer.ShowLoadingPopup();
        play.Seconds(0.3f);
        Assert.Equal("Cause", play.Text("Message(Clone)"));
        play.Click("OK");
        Assert.Equal(["Cause", "Effect"], answers);
    }

    [Fact]
    public void Answers_and_texts_reach_the_caller()
    {
        using var play = new SceneGame("panels");
        var answers = new List<string>();
        var question = new YesOrNoPopupRequest("", "", () => answers.Add("yes"), () => answers.Add("no"));
        foreach (var button in (string[])["No", "Yes"])
        {
            Viewer.ShowYesNoPopup(question);
            play.Seconds(0.3f);
            play.Click(button);
        }
        // On a gamepad, another press of the button that opened the question must not answer "yes".
        var pad = play.Game.Input.Connect("Pad");
        Tap();
        Viewer.ShowYesNoPopup(question);
        play.Seconds(0.4f);
        Tap();
        Viewer.ShowEditTextPopup(new("", "Zoom", answers.Add));
        play.Seconds(0.3f);
        play.Click("Input");
        play.Game.Input.Type("er");
        play.Seconds(0.1f);
        play.Click("Save");
        Viewer.ShowItemPopup("unknown", "You won", () => answers.Add("item")); // Without a picture there is no white box.
        play.Seconds(0.3f);
        Assert.False(UIView.GetInstance(Templates.ItemPopup)!.GetComponent<ItemPopup>()!.ItemIcon.Enabled);
        play.Game.Input.Set(Key.Escape, true);
        play.Seconds(0.1f);
        Assert.Equal(["no", "yes", "no", "Zoomer", "item"], answers);

        void Tap()
        {
            pad.Set(GamepadControl.South, 1f);
            play.Seconds(0.1f);
            pad.Set(GamepadControl.South, 0f);
            play.Seconds(0.1f);
        }
    }

    /// <summary>Escape opens the question whether to quit. The next press of Enter must not answer it unseen.</summary>
    [Fact]
    public void Enter_does_not_answer_a_question_before_the_focus_is_visible()
    {
        using var play = new SceneGame("panels");
        var answers = new List<string>();
        Viewer.ShowYesNoPopup(new("", "", () => answers.Add("yes"), () => answers.Add("no")));
        play.Seconds(0.3f);
        PressEnter();
        Assert.Empty(answers);
        PressEnter();
        Assert.Equal(["no"], answers);

        void PressEnter()
        {
            play.Game.Input.Set(Key.Enter, true);
            play.Seconds(0.1f);
            play.Game.Input.Set(Key.Enter, false);
            play.Seconds(0.1f);
        }
    }

    [Fact]
    public void Covers_do_not_count_as_windows_and_windows_end_with_their_scene()
    {
        using var play = new SceneGame("panels");
        Viewer.HideLoadingPopup();
        Assert.Contains("Window not found", play.Lines);
        Viewer.ShowLoadingPopup();
        Viewer.ShowLoadingPopup();
        play.Seconds(0.2f);
        Assert.False(play.Game.Interface.TryClick("Show page", out _));
        Viewer.HideLoadingPopup();
        play.Click("Show page");

        var (cover, loading) = (UIView.ShowWindow(Templates.FadePopup), UIView.ShowWindow(Templates.LoadingPopup));
        Assert.Same(cover, UIView.ShowWindow(Templates.FadePopup));
        Assert.True(cover.Transform.SiblingIndex > loading.Transform.SiblingIndex);
        UIView.HideAll();
        Assert.False(cover.ActiveSelf || loading.ActiveSelf);

        play.Load("widgets"); // Its canvas isn't marked for windows, so they bring their own.
        Assert.False(cover);
        Viewer.ShowLoadingFadePopup();
        Assert.True(IsOpen(Templates.FadePopup));
        Assert.Equal("Windows(Clone)", UIView.RootCanvas.Name);
    }
}
