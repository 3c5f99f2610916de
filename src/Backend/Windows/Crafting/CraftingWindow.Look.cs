using System.Numerics;
using Nimbo.Core;

namespace Nimbo.UI;

public sealed partial class CraftingWindow
{
    internal static void Build(RectTransform root)
    {
        const float benchWidth = 700f;
        const float slot = 176f;
        var page = Kit.Page(root, "WORKSHOP");
        var store = Kit.Button(page.Window, "BUY RECIPES", icon: Icons.Cart, name: "More recipes")
            .Sized(360f, 64f)
            .At(1f, 1f, -Sizes.Margin, -16f);
        var list = Kit.GridList(page.Content, slot, slot, "Recipes", 14f).Filling(24f, 20f, benchWidth + 48f, 0f);
        var empty = Kit.Empty(
            page.Content,
            Icons.Wrench,
            "No recipes yet. Buy them in the store. The best ones come from the season and achievements."
        );
        var firstOnes = empty.WithButton("BUY RECIPES", Icons.Cart, ButtonStyle.Accent, "Recipes for sale");

        var bench = Kit.Card(page.Content, "Bench");
        (bench.RectOf().AnchorMin, bench.RectOf().AnchorMax) = (new(1f, 0f), Vector2.One);
        (bench.RectOf().OffsetMin, bench.RectOf().OffsetMax) = (new(-benchWidth - 24f, 20f), new(-24f, 0f));
        var area = bench.SceneObject.AddComponent<CraftDropArea>();
        var place = Kit.Fill(bench, "Place", Palette.Sunk, Sizes.Radius).Sized(slot + 16f, slot + 16f).At(0.5f, 1f, 0f, -20f);
        Kit.Icon(place, Icons.Wrench, 80f, Palette.Muted with { A = 0.4f }).At(0.5f, 0.5f); // Placeholder: the recipe covers it.
        var hint = Kit.Text(
                bench,
                "Drag a recipe here, or click it.",
                Sizes.Body,
                "Hint",
                color: Palette.Muted,
                alignment: TextAlignment.Middle
            )
            .Sized(benchWidth - 80f, 80f)
            .At(0.5f, 1f, 0f, -slot - 48f);
        var panel = Kit.Area(bench, "Recipe panel").Filling(24f, 124f, 24f, slot + 52f);
        var craft = Kit.Button(bench, "Craft", ButtonStyle.Accent, Icons.Wrench).Sized(420f, 84f).At(0.5f, 0f, 0f, 22f).AsMain();
        var recipes = list.SceneObject.AddComponent<RecipeInventory>(r =>
        {
            r.DropArea = area;
            r.Empty = empty.SceneObject;
            r.ForRecipes = [bench.SceneObject, store.SceneObject];
            r.ItemsScroller = list.SceneObject.AddComponent<BaseScroller>(s => s.Root = list.Content!);
        });
        var window = root.SceneObject.AddComponent<CraftingWindow>(w =>
        {
            w.Recipes = recipes;
            w.DropArea = area;
            w.RootDrop = place.Transform;
            w.DragAndDropNotification = hint.SceneObject;
            w.DependencyDrawer = RecipeDependencyDrawer.Add(panel);
            w.CraftButton = craft;
        });
        page.Back.Calls(window, nameof(Close));
        foreach (var button in (Button[])[store, firstOnes])
            button.Calls(window, nameof(OpenStore));
        craft.Calls(window, nameof(CraftItem));
    }
}
