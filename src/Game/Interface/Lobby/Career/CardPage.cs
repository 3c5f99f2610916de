using Nimbo.UI;
using ZarnStudios.UIBase;

namespace ZarnStudios;

/// <summary>
/// A list of cards that depends on what the player has unlocked: read anew each time the page opens. Where it can't be
/// read, the page says so and lets him try again.
/// </summary>
public abstract class CardPage : UIBasePanel
{
    [Authored]
    public Button nextButton = null!;

    [Authored]
    public RectTransform root = null!;

    [Authored]
    public SceneObject failure = null!,
        waiting = null!;

    [Authored]
    public Button againButton = null!;

    [Runtime]
    bool isFilling;

    protected override void OnEnabled()
    {
        Hear(nextButton.OnClick, Enter);
        Hear(againButton.OnClick, Fill);
        Fill();
    }

    /// <summary>False when the unlocked entries couldn't be read.</summary>
    protected abstract Task<bool> FillCards();

    /// <summary>Starts what is marked.</summary>
    protected abstract void Enter();

    async void Fill()
    {
        if (isFilling)
            return; // Left and opened again before the answer: that fills the page, once.
        isFilling = true;
        for (var i = root.ChildCount - 1; i >= 0; i--)
            Destroy(root.GetChild(i).SceneObject);
        Show(isWaiting: true, hasFailed: false);
        var isFilled = await FillCards();
        isFilling = false;
        Show(isWaiting: false, hasFailed: !isFilled);
    }

    void Show(bool isWaiting, bool hasFailed)
    {
        waiting.SetActive(isWaiting);
        failure.SetActive(hasFailed);
        nextButton.SceneObject.SetActive(!isWaiting && !hasFailed);
    }

    protected static T Add<T>(Component canvas, string name, string start, float cardHeight)
        where T : CardPage, new()
    {
        var page = LobbyLook.Page(canvas, name);
        var cards = LobbyLook.Cards(page, cardHeight);
        var spinner = Kit.Spinner(page).At(0f, 0.5f, Sizes.Edge + LobbyLook.SideWidth / 2f - 55f);
        var failure = Kit.Column(page, "Failure", Sizes.WideGap).Sized(520f, 200f).At(0f, 0.5f, Sizes.Edge + 230f);
        Kit.Text(failure, "Your progress couldn't be read.", Sizes.Body, alignment: TextAlignment.Middle);
        var again = Kit.Button(failure, "Try again", icon: Icons.Refresh);
        var next = LobbyLook.NextButton(page, start);
        return page
            .SceneObject.AddComponent<T>(p =>
            {
                (p.nextButton, p.root, p.againButton) = (next, cards.Content!, again);
                (p.failure, p.waiting) = (failure.SceneObject, spinner.SceneObject);
            })
            .Hidden();
    }
}
