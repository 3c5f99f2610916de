using System.Numerics;

namespace ZarnStudios;

/// <summary>Lies between the hall and the pages: dark enough to read on whenever a page is open, clear on the garage's own.</summary>
public sealed class HallDimming : Component
{
    const float SecondsToFade = 0.2f;

    [Authored] public CanvasGroup Group = null!;

    protected override void OnFrame()
    {
        var wanted = GamePlayUIManager.panelEnum == GamePlayUIManager.PanelEnum.Garage ? 0f : 1f;
        if (Group.Opacity == wanted) return;
        var step = Time.UnscaledDelta / SecondsToFade;
        Group.Opacity = wanted > Group.Opacity ? MathF.Min(Group.Opacity + step, wanted) : MathF.Max(Group.Opacity - step, wanted);
    }

    public static void Add(Component canvas)
    {
        var shade = Kit.Fill(canvas, "Shade", Palette.BackLow with { A = 0.85f });
        (shade.LowerColor, shade.CatchesPointer) = (Palette.BackLow with { A = 0f }, false);
        var rect = shade.RectOf();
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0f, 1f), Vector2.One, new(0.5f, 1f));
        (rect.AnchoredPosition, rect.SizeDelta) = (Vector2.Zero, new(0f, Sizes.TopBarHeight + 60f));

        var dimming = Kit.Dimming(canvas);
        dimming.CatchesPointer = false;
        var group = dimming.SceneObject.AddComponent<CanvasGroup>(g => (g.Opacity, g.Interactable, g.BlocksPointer) = (0f, false, false));
        dimming.SceneObject.AddComponent<HallDimming>(d => d.Group = group);
    }
}
