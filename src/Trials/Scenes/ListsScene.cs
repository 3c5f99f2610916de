using Nimbo.Core;

namespace ZarnTrials;

/// <summary>Two long lists that create only the visible rows, and one in which new entries push out old ones.</summary>
static class ListsScene
{
    const int Entries = 50;
    const float RowHeight = 84f;
    const float ColumnWidth = 240f;

    public static readonly SceneDefinition Definition = new("lists", Build);

    sealed class Rows : PreloadScroller<int>
    {
        public override float DeltaToPreload => 0.7f;
    }

    sealed class Row : Component, IScrollableItem<int>
    {
        [Authored]
        public TextLabel Label = null!;

        public void Display(int data) => Label.Say("Entry {0}", data);
    }

    static void Build()
    {
        new SceneObject("Camera") { Tag = "MainCamera" }.AddComponent<Camera>(c =>
            (c.Background, c.BackgroundColor) = (CameraBackground.Color, Palette.BackLow)
        );
        var page = Kit.Cover(Kit.Canvas("Interface"), "Lists");
        Kit.TopBar(page, "LISTS", out var back);
        back.Hidden();
        var parts = Kit.Row(page, "Parts", Sizes.WideGap).Filling(Sizes.Edge, Sizes.Edge, Sizes.Edge, Sizes.TopBarHeight + Sizes.WideGap);
        var down = Add(Kit.List(Kit.Panel(parts, "Down").Growing(), "Rows").FillingAll(20f), ScrollerSide.VERTICAL, 14);
        var others = Kit.Column(parts, "Others").Growing();
        var aside = Add(Kit.RowList(Kit.Panel(others, "Aside").Growing(), "Columns").FillingAll(20f), ScrollerSide.HORISONTAL, 9);
        var growing = Add(Kit.List(Kit.Panel(others, "Growing").Growing(), "News").FillingAll(20f), ScrollerSide.NONE, 5);
        var next = 1;
        Kit.Button(others, "Add an entry").Calls(() => growing.PushNew(next++));

        var template = Game.Current.Scenes.MakeWindowTemplate("Entry", static root =>
        {
            var row = Kit.Clickable(Kit.Card(root, "Card").Filling());
            var label = Kit.Text(row, "Entry", Sizes.Body, isBold: true).Filling(24f, 0f, 24f, 0f);
            root.Sized(ColumnWidth, RowHeight);
            root.SceneObject.AddComponent<Row>(r => r.Label = label);
        });
        new SceneObject("Filling").AddComponent<Filling>(f => (f.Lists, f.Growing, f.Template) = ([down, aside], growing, template));
        Game.Current.NamedValues.Offer("first", down, () => down.PoolIndex + 1);
        Game.Current.NamedValues.Offer("rows", down, () => down.PoolItems.Count(row => row.ActiveSelf));
    }

    static Rows Add(ScrollView view, ScrollerSide side, int rows) =>
        view.SceneObject.AddComponent<Rows>(r => (r.Root, r.PoolCount, r.Direction) = (view.Content!, rows, side));

    sealed class Filling : Component
    {
        [Authored]
        public Rows[] Lists = null!;

        [Authored]
        public Rows Growing = null!;

        [Authored]
        public SceneObject Template = null!;

        protected override void OnStart()
        {
            foreach (var list in Lists)
                list.Spawn(Template, Enumerable.Range(1, Entries));
            Growing.Spawn(Template, []);
        }
    }
}
