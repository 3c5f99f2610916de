using Nimbo;
using Nimbo.UI;

namespace ZarnTrials;

/// <summary>Twenty random clan badges, each shown large and again at the size of a list row. Space draws new ones.</summary>
static class BadgesScene
{
    public static readonly SceneDefinition Definition = new("badges", Build);

    static void Build()
    {
        new SceneObject("Camera") { Tag = "MainCamera" }.AddComponent<Camera>(c =>
            (c.Background, c.BackgroundColor) = (CameraBackground.Color, Palette.BackLow)
        );
        var page = Kit.Cover(Kit.Canvas("Badges"), "Page");
        var grid = Kit.Grid(page, 330f, 230f, columns: 5, gap: 20f).Sized(1750f, 1000f).At(0.5f, 0.5f);
        page.SceneObject.AddComponent<Drawer>(drawer =>
        {
            for (var i = 0; i < 20; i++)
            {
                var card = Kit.Card(grid);
                drawer.Badges.Add([ClanAvatarDrawer.Add(card, 200f).At(0f, 0.5f, 16f), ClanAvatarDrawer.Add(card, 56f).At(1f, 0.5f, -24f)]);
            }
        });
    }

    sealed class Drawer : Component
    {
        [Authored]
        public List<ClanAvatarDrawer[]> Badges = [];

        protected override void OnStart() => Draw();

        protected override void OnFrame()
        {
            if (Game.Current.Input[Key.Space].WentDown)
                Draw();
        }

        void Draw()
        {
            var icons = NimboScriptable.Get<ClanIcons>();
            foreach (var sizes in Badges)
            {
                var badge = icons.RandomBadge();
                foreach (var drawer in sizes)
                    drawer.Load("", badge);
            }
        }
    }
}
