namespace Nimbo.UI;

public sealed partial class CalendarSlot
{
    internal const float Width = 200f;
    internal const float Height = 262f;

    /// <summary>Colors of the glow behind a reward, in the order of <see cref="stageSpriteArray"/>.</summary>
    static readonly string[] StageColors =
    [
        "#7C8AA5",
        "#3DDC97",
        "#38A3FF",
        "#A06BFF",
        "#FF6B1A",
        "#FFC53D",
        "#5BE37D",
        "#FFC53D",
        "#5CC8FF",
    ];

    internal static void Build(RectTransform root)
    {
        root.Sized(Width, Height);
        var ground = Kit.Card(root).Filling();
        var stage = Kit.Icon(root, Icons.Star, 150f, Color.White with { A = 0.5f }).At(0.5f, 1f, 0f, -44f).Named("Glow");
        var reward = SimpleIcon.AddTo(root, 104f, 66f, bottom: 14f);
        var day = Kit.Text(root, "", Sizes.Caption, "Day", isBold: true, color: Palette.Muted)
            .Sized(Width - 28f, 30f)
            .At(0f, 1f, 14f, -10f);
        var count = Kit.Text(root, "", Sizes.Body, "Count", isBold: true, alignment: TextAlignment.Right)
            .Sized(80f, 34f)
            .At(1f, 1f, -14f, -142f);
        var step = Kit.Text(root, "", 18f, "Stage", isBold: true, color: Palette.Muted, alignment: TextAlignment.Middle)
            .Sized(Width - 20f, 24f)
            .At(0.5f, 0f, 0f, 44f);
        foreach (var label in (TextLabel[])[day, count, step])
        {
            label.Wraps = false;
            label.MinFontSize = 14f;
        }

        var today = Kit.Badge(root, "TODAY");
        today.MinFontSize = 12f;
        var todayPlate = ((RectTransform)today.Transform.Parent!).Sized(84f, 30f).At(1f, 1f, -10f, -10f);
        var locked = Kit.Icon(root, Icons.Lock, 24f, Palette.Muted).At(1f, 1f, -14f, -14f);
        var (rewarded, missed) = (AddOverlay("Collected", Icons.Check, Palette.Good), AddOverlay("Missed", Icons.Cross, Palette.Muted));
        var chosen = Kit.Fill(root, "Chosen", Palette.Accent, Sizes.Radius).Filling();
        chosen.OutlineWidth = 4f;
        chosen.CatchesPointer = false;

        root.SceneObject.AddComponent<Toggle>(t =>
        {
            t.TargetGraphic = ground;
            t.Mark = chosen;
            t.Look = t.Look with { DisabledOpacity = 0.85f };
        });
        root.SceneObject.AddComponent<CalendarSlot>(s =>
        {
            s.TitleText = day;
            s.CountText = count;
            s.stageText = step;
            s.Rewarded = rewarded;
            s.Missed = missed;
            s.Active = todayPlate.SceneObject;
            s.Locked = locked.SceneObject;
            s.RewardDrawer = reward;
            s.stageImage = stage;
            s.stageSpriteArray = [.. StageColors.Select(Glow)];
        });

        SceneObject AddOverlay(string name, Sprite sign, Color color)
        {
            var veil = Kit.Fill(root, name, Palette.BackLow with { A = 0.6f }, Sizes.Radius).Filling();
            veil.CatchesPointer = false;
            Kit.Icon(veil, sign, 84f, color).At(0.5f, 0.5f);
            return veil.SceneObject;
        }
    }

    static Sprite Glow(string color)
    {
        var painting = new Painting("Glow");
        for (var size = 1f; size > 0.2f; size -= 0.1f)
            painting.Add(Disc, color + "22", size: size);
        return painting.ToSprite();
    }

    static readonly VectorPicture Disc = new VectorPicture("Disc").Disc(12, 12, 11.8f);
}
