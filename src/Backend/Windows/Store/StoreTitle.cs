using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>A store's name in the list. Selecting it scrolls to the store's shelf.</summary>
public sealed class StoreTitle : Component, IScrollableItem<NimboStoreTitle>
{
    internal const float Width = 300f;
    const float Height = 72f;

    [Authored]
    public TextLabel Title = null!;

    [Runtime]
    public Toggle Toggle { get; private set; } = null!;

    [Runtime]
    public NimboStoreTitle? Store { get; private set; }

    [Runtime]
    public Action<NimboStoreTitle>? ChangeAction { get; private set; }

    protected override void OnCreated()
    {
        Toggle = GetComponent<Toggle>()!;
        Toggle.OnValueChanged.AddListener(on =>
        {
            if (on && Store is { } store)
                ChangeAction?.Invoke(store);
        });
    }

    public void Display(NimboStoreTitle store)
    {
        Store = store;
        Name = store.DisplayName;
        Title.Say(store.DisplayName);
    }

    public void SetChangeAction(Action<NimboStoreTitle>? action) => ChangeAction = action;

    public void SetGroup(ToggleGroup group) => Toggle.Group = group;

    internal static void Build(RectTransform root)
    {
        root.Sized(Width, Height);
        var ground = Kit.Fill(root, "Ground", Palette.Card with { A = 0f }, Sizes.Radius).Filling();
        var chosen = Kit.Fill(ground, "Chosen", Palette.Raised, Sizes.Radius).Filling();
        Kit.Fill(chosen, "Mark", Palette.Accent, 3f).Sized(6f, 40f).At(0f, 0.5f, 8f).CatchesPointer = false;
        chosen.CatchesPointer = false;
        var name = Kit.Text(ground, "", Sizes.Body, "Name", isBold: true).Filling(32f, 0f, 12f, 0f);
        name.Wraps = false;
        name.MinFontSize = 16f;
        root.SceneObject.AddComponent<Toggle>(t => (t.TargetGraphic, t.Mark) = (ground, chosen));
        root.SceneObject.AddComponent<StoreTitle>(t => t.Title = name);
    }
}
