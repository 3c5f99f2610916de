namespace Nimbo.UI;

public sealed partial class BattlePassLevelSlot
{
    internal const float Width = 190f;
    const float Height = 650f;
    const float SideHeight = 262f;
    const float FrameSize = 60f;

    internal static void Build(RectTransform root)
    {
        root.Sized(Width, Height);
        var (premium, collectPremium, premiumRewards) = AddSide(root, "Premium", 1f, Color.Parse("#5A3D10"));
        var (free, collectFree, freeRewards) = AddSide(root, "Free", 0f, Palette.Raised);

        // Line from this level's number to the next one.
        var slider = Kit.Slider(root, wholeNumbers: true, name: "Experience").Sized(Width, 40f);
        slider.Interactable = false;
        slider.Look = slider.Look with { DisabledOpacity = 1f };
        (slider.RectOf().AnchorMin, slider.RectOf().AnchorMax, slider.RectOf().Pivot) = (new(0f, 0.5f), new(1f, 0.5f), new(0f, 0.5f));
        (slider.RectOf().OffsetMin, slider.RectOf().OffsetMax) = (new(Width / 2f, -20f), new(Width / 2f + 12f, 20f));
        var track = ((RectTransform)slider.HandleRect!.Parent!).Filling();
        slider.HandleRect.Hidden();
        var rail = track.GetChild(0).GetComponent<Image>()!;

        var extra = Kit.Fill(root, "Extra", Palette.Gold, FrameSize + 12f).Sized(FrameSize + 12f, FrameSize + 12f).At(0.5f, 0.5f);
        var frame = Kit.Fill(root, "Frame", Palette.Accent, FrameSize).Sized(FrameSize, FrameSize).At(0.5f, 0.5f);
        var ground = Kit.Fill(root, "Number", Palette.Raised, FrameSize).Sized(FrameSize - 10f, FrameSize - 10f).At(0.5f, 0.5f);
        foreach (var image in (Image[])[extra, frame, ground])
            image.CatchesPointer = false;
        var number = Kit.Text(ground, "", 26f, "Text", isBold: true, alignment: TextAlignment.Middle).Filling();
        var experience = Kit.Text(root, "", 19f, "Points", isBold: true, color: Palette.Accent, alignment: TextAlignment.Middle)
            .Sized(110f, 24f)
            .At(0.5f, 0.5f, Width / 2f + 4f, 26f);
        number.Wraps = false;
        experience.Wraps = false;

        // This countdown replaces the button until the level opens.
        var timer = Kit.Fill(root, "Opens later", Palette.BackLow with { A = 0.88f }, 10f).Sized(Width - 20f, 52f).At(0.5f, 0f, 0f, 10f);
        timer.CatchesPointer = false;
        var left = Kit.Text(timer, "", 17f, "Time", isBold: true, color: Palette.Gold, alignment: TextAlignment.Middle)
            .Filling(6f, 0f, 6f, 0f);
        left.HasEvenDigits = true;
        left.SceneObject.AddComponent<CountdownLabel>();

        var slot = root.SceneObject.AddComponent<BattlePassLevelSlot>(s =>
        {
            s.DefaultLineColor = Palette.Sunk;
            s.ExtraLineColor = Palette.Gold with { A = 0.35f };
            s.PremuimGroup = premium;
            s.PremiumRewardDrawer = premiumRewards;
            s.CollectPremiumButton = collectPremium.SceneObject;
            s.DefaultGroup = free;
            s.DefaultRewardDrawer = freeRewards;
            s.CollectDefaultButton = collectFree.SceneObject;
            s.LevelFrame = frame.Transform;
            s.LevelLabel = number;
            s.ExpToNextLevel = experience;
            s.TimeLablel = left;
            s.ExpSlider = slider;
            s.SliderBackground = rail;
            s.ExtraLevelFrame = extra.SceneObject;
            s.TimeLocker = timer.Hidden().SceneObject;
        });
        collectPremium.Calls(slot, nameof(GrantPremiumReward));
        collectFree.Calls(slot, nameof(GrantDefaultReward));
    }

    /// <summary>Adds the card with the level's premium or free rewards. Its button is at the top or bottom edge of the slot.</summary>
    static (CanvasGroup Group, Button Collect, BattlePassRewardDrawer Rewards) AddSide(
        RectTransform root,
        string name,
        float edge,
        Color color
    )
    {
        const float buttonHeight = 52f;
        var card = Kit.Fill(root, name, color with { A = 0.55f }, Sizes.Radius);
        (card.RectOf().AnchorMin, card.RectOf().AnchorMax, card.RectOf().Pivot) = (new(0f, edge), new(1f, edge), new(0.5f, edge));
        (card.RectOf().OffsetMin, card.RectOf().OffsetMax) = (
            new(6f, edge == 0f ? 0f : -SideHeight),
            new(-6f, edge == 0f ? SideHeight : 0f)
        );
        var row = Kit.Row(card, "Rewards", 10f).Filling(0f, edge == 0f ? buttonHeight + 18f : 8f, 0f, edge == 0f ? 8f : buttonHeight + 18f);
        row.Alignment = TextAlignment.Middle;
        row.FillsAcross = false;
        var drawer = card.SceneObject.AddComponent<BattlePassRewardDrawer>(d => d.BundleRoot = row.Transform);
        var collect = Kit.Button(card, "Collect", ButtonStyle.Accent, name: "Collect " + name.ToLowerInvariant())
            .Sized(160f, buttonHeight)
            .At(0.5f, edge, 0f, edge == 0f ? 10f : -10f);
        collect.GetComponentInChildren<TextLabel>(includeInactive: true)!.FontSize = 22f;
        return (card.SceneObject.AddComponent<CanvasGroup>(), collect, drawer);
    }
}
