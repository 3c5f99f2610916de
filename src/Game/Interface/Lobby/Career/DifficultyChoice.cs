namespace ZarnStudios;

/// <summary>The buttons for easy, medium, and hard on a card. One is chosen, and some may be locked.</summary>
public sealed class DifficultyChoice : Component
{
    const float Height = 46f;
    static readonly string[] Names = ["EASY", "MEDIUM", "HARD"];
    static readonly Color[] Colors = [Palette.Good, Palette.Gold, Palette.Bad];

    [Authored]
    public Button[] Buttons = [];

    public Signal<int> OnChosen { get; } = new();

    /// <summary>0 easy, 1 medium, 2 hard.</summary>
    public int Chosen { get; private set; }

    /// <summary>Number of unlocked difficulties, from the easiest up.</summary>
    [Runtime]
    int unlockedCount = Names.Length;

    protected override void OnEnabled()
    {
        for (var i = 0; i < Buttons.Length; i++)
        {
            var difficulty = i;
            Hear(Buttons[i].OnClick, () =>
            {
                if (unlockedCount == 0)
                    return; // The card's lock says what unlocks it.
                if (difficulty >= unlockedCount)
                {
                    new Nimbo.UI.PopupViewer().ShowSimplePopup(
                        new(Names[difficulty], new Phrase("Beat {0} first", new Phrase(Names[difficulty - 1])))
                    );
                    return;
                }
                Choose(difficulty);
                OnChosen.Invoke(difficulty);
            });
        }
    }

    public void Choose(int difficulty)
    {
        Chosen = difficulty;
        for (var i = 0; i < Buttons.Length; i++)
        {
            var isChosen = i == difficulty;
            ((Image)Buttons[i].TargetGraphic!).Color = isChosen ? Colors[i] : Palette.BackLow with { A = 0.6f };
            var label = Buttons[i].GetComponentInChildren<TextLabel>(includeInactive: true)!;
            if (isChosen)
                label.Color = Palette.BackLow;
            else
                label.Color = i < unlockedCount ? Palette.Text : Palette.Text with { A = 0.35f };
        }
    }

    /// <summary>Unlocks this many difficulties, from the easiest up.</summary>
    public void Open(int count)
    {
        unlockedCount = count;
        Choose(Chosen);
    }

    /// <summary>Adds the buttons along the lower edge of a card.</summary>
    public static DifficultyChoice Add(PhotoCard card)
    {
        var row = Kit.Row(card, "Difficulty", 8f);
        var rect = row.RectOf();
        rect.AnchorMin = default;
        rect.AnchorMax = new(1f, 0f);
        rect.Pivot = default;
        rect.OffsetMin = new(16f, 16f);
        rect.OffsetMax = new(-16f, 16f + Height);
        card.Title.Transform.Parent!.GetComponent<RectTransform>()!.AnchoredPosition += new System.Numerics.Vector2(0f, Height + 8f);
        var buttons = Array.ConvertAll(Names, name =>
        {
            var ground = Kit.Fill(row, name, Palette.Sunk, 10f).Sized(10f, Height).Growing();
            var label = Kit.Text(ground, name, 20f, "Text", isBold: true, alignment: TextAlignment.Middle).Filling(4f, 0f, 4f, 0f);
            label.Wraps = false;
            label.MinFontSize = 12f;
            return Kit.Clickable(ground);
        });
        var choice = row.SceneObject.AddComponent<DifficultyChoice>(c => c.Buttons = buttons);
        choice.Choose(0);
        return choice;
    }
}
