using Nimbo.UI;
using ZarnStudios.UIBase;

namespace ZarnStudios;

/// <summary>
/// A page with a list of cards, some of which may be locked. It reads the player's progress each time it opens. If that fails, it shows an
/// error and a retry button.
/// </summary>
public abstract class CardPage : UIBasePanel
{
    [Authored]
    public Button nextButton = null!;

    [Authored]
    public RectTransform root = null!;

    [Authored]
    public SceneObject failure = null!;

    [Authored]
    public SceneObject waiting = null!;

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

    /// <summary>Adds the cards to the list. Returns false if the player's progress couldn't be read.</summary>
    protected abstract Task<bool> FillCards();

    /// <summary>Starts the chosen entry.</summary>
    protected abstract void Enter();

    async void Fill()
    {
        if (isFilling)
            return; // The earlier request is still running. Its response fills the page.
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
                p.nextButton = next;
                p.root = cards.Content!;
                p.againButton = again;
                p.failure = failure.SceneObject;
                p.waiting = spinner.SceneObject;
            })
            .Hidden();
    }
}
