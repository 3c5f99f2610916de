using System.Collections;
using System.Numerics;

namespace Nimbo.UI;

/// <summary>Shows how a lootbox opens: it trembles, bursts, and reveals its contents one by one.</summary>
public sealed partial class LootBoxResult : RewardReveal
{
    const float TrembleSeconds = 0.9f;
    const float BurstSeconds = 0.45f;

    /// <summary>Raised when the lid flies off, so that a sound can be played.</summary>
    public static readonly Signal Bursts = new();

    [Authored]
    public Image Body = null!;

    [Authored]
    public Image Lid = null!;

    [Authored]
    public Image Glow = null!;

    [Authored]
    public Image Rays = null!;

    [Runtime]
    BoxIcons box = BoxIcons.Of("");

    public void Display(NimboOpenLootboxResult result, string boxID)
    {
        box = BoxIcons.Of(boxID);
        Play(
            new RewardObject
            {
                BundledItems = [.. result.GrantedItems.Select(static item => item.ItemID)],
                BundledVirtualCurrencies = result.Currencies,
            }
        );
    }

    protected override IEnumerator Begin()
    {
        Body.Sprite = box.Whole;
        Lid.Sprite = box.Lid;
        Glow.Color = box.Shine with { A = 0f };
        Rays.Color = box.Shine with { A = 0f };
        Lid.SceneObject.SetActive(false);
        Tween.Progress(TrembleSeconds, Tremble).Unscaled().For(this);
        yield return Wait.RealSeconds(TrembleSeconds);
        Open();
        Bursts.Invoke();
        Tween.Progress(BurstSeconds, Burst).Ease(Easings.OutCubic).Unscaled().For(this);
        yield return Wait.RealSeconds(BurstSeconds * 0.6f);
    }

    protected override void FinishIntroduction()
    {
        Open();
        Burst(1f);
    }

    void Open()
    {
        Body.Sprite = box.Body;
        Lid.SceneObject.SetActive(true);
    }

    /// <summary>Shakes the box harder and harder, while light shines through the gap.</summary>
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
