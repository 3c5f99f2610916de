using Nimbo;

namespace ZarnStudios;

/// <summary>The story's missions. They can be looked at; they open with the story.</summary>
public sealed class CareerStoryPanel : CardPage
{
    static readonly (string Title, string Text)[] Stories =
        [("THE ESCAPE", "Friends behind bars, a fast car outside"), ("THE BANK", "In, out, and away through the city"),
            ("THE LAST RUN", "One night, every road")];

    [Runtime] readonly List<PhotoCard> cards = [];
    /// <summary>1 to 3.</summary>
    [Runtime] public int currentIndex = 1;

    protected override async Task<bool> FillCards()
    {
        cards.Clear();
        var unlocked = await this.Ask<string[]?>(done => TitleDataManager.Instance!.GetAllUnlockedStoryDiff(done));
        if (unlocked is null) return false;
        for (var i = 0; i < Stories.Length; i++)
        {
            var story = i + 1;
            var card = Kit.PhotoCard(root, $"story-{story}", Stories[i].Title, Stories[i].Text, $"Story {story}");
            card.IsLocked = !Array.Exists(unlocked, entry => entry.Split('_')[0] == story.ToString());
            card.Button.OnClick.AddListener(() => Select(story));
            cards.Add(card);
        }
        Select(currentIndex);
        return true;
    }

    void Select(int story)
    {
        currentIndex = story;
        for (var i = 0; i < cards.Count; i++) cards[i].IsChosen = i == story - 1;
    }

    protected override void Enter() { }

    public static CareerStoryPanel Add(Component canvas)
    {
        var page = Add<CareerStoryPanel>(canvas, "Career story", "COMING SOON", cardHeight: 420f);
        page.nextButton.Interactable = false;
        return page;
    }
}
