using System.Numerics;

namespace Nimbo.UI;

/// <summary>A box is opened: it trembles, bursts, and shows one thing after the other.</summary>
public sealed partial class LootBoxResult : RewardDrawer
{
    const float TrembleSeconds = 0.9f, BurstSeconds = 0.45f, SecondsBetween = 0.11f;

    /// <summary>The lid flies; a thing shows. For whoever plays the sounds.</summary>
    public static readonly Signal Bursts = new(), Shows = new();

    [Authored] public Image Body = null!, Lid = null!, Glow = null!, Rays = null!;
    [Authored] public SceneObject Done = null!;

    /// <summary>Of the newest opening.</summary>
    [Runtime] int opening;

    public void Display(NimboOpenLootboxResult result, string boxID)
    {
        Display(new RewardObject { BundledItems = [.. result.GrantedItems.Select(static item => item.ItemID)],
            BundledVirtualCurrencies = result.Currencies });
        Play(BoxIcons.Of(boxID));
    }

    public void Close() => SceneObject.SetActive(false);

    async void Play(BoxIcons box)
    {
        var own = ++opening;
        List<SceneObject> tiles = LootPool.FindAll(static tile => tile.ActiveSelf);
        foreach (var tile in tiles) tile.Transform.LocalScale = Vector3.Zero;
        Done.SetActive(false);
        (Body.Sprite, Lid.Sprite, Glow.Color, Rays.Color) = (box.Whole, box.Lid, box.Shine with { A = 0f }, box.Shine with { A = 0f });
        Lid.SceneObject.SetActive(false);
        Tween.Stop(this);
        Tween.Progress(TrembleSeconds, Tremble).Unscaled().For(this);
        if (!await Goes(TrembleSeconds)) return;

        Body.Sprite = box.Body;
        Lid.SceneObject.SetActive(true);
        Bursts.Invoke();
        Tween.Progress(BurstSeconds, Burst).Ease(Easings.OutCubic).Unscaled().For(this);
        if (!await Goes(BurstSeconds * 0.6f)) return;
        foreach (var tile in tiles)
        {
            Tween.Progress(0.28f, share => tile.Transform.LocalScale = new Vector3(Easings.OutBack(share))).Unscaled().For(tile);
            Shows.Invoke();
            if (!await Goes(SecondsBetween)) return;
        }
        Done.SetActive(true);

        async Task<bool> Goes(float seconds)
        {
            await Delay.Milliseconds((int)(seconds * 1000f), this);
            return own == opening && IsActiveAndEnabled;
        }
    }

    /// <summary>More and more, with light through the gap.</summary>
    void Tremble(float share)
    {
        var strength = share * share;
        Body.Transform.LocalRotation = Rotations.FromEuler(0f, 0f, MathF.Sin(share * 70f) * 5f * strength);
        Body.Transform.LocalScale = new Vector3(1f + 0.08f * strength);
        Glow.Color = Glow.Color with { A = 0.5f * strength };
    }

    void Burst(float share)
    {
        Body.Transform.LocalRotation = Quaternion.Identity;
        Body.Transform.LocalScale = new Vector3(1.08f - 0.08f * share);
        Lid.RectOf().AnchoredPosition = new(120f * share, 260f * share);
        Lid.Transform.LocalRotation = Rotations.FromEuler(0f, 0f, -50f * share);
        Lid.Color = Color.White with { A = 1f - share * share };
        Glow.Color = Glow.Color with { A = 1f - 0.45f * share };
        Glow.Transform.LocalScale = new Vector3(1f + 0.9f * share);
        Rays.Color = Rays.Color with { A = 0.4f * share };
    }
}
