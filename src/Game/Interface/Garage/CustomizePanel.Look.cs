using Nimbo.UI;

namespace ZarnStudios;

public sealed partial class CustomizePanel
{
    public static CustomizePanel Add(Component canvas)
    {
        const float top = Sizes.TopBarHeight + 20f;
        const float gap = 10f;
        var page = LobbyLook.Page(canvas, "Customize");
        var kinds = Kit.Column(page, "Categories", gap)
            .Sized(CustomizeParentPrefab.Width, CarLook.All.Length * (CustomizeParentPrefab.Height + gap))
            .At(0f, 1f, Sizes.Edge, -top)
            .SlidingIn();

        const float listX = Sizes.Edge + CustomizeParentPrefab.Width + 6f;
        var list = Kit.List(page, "Parts", 12f);
        var rect = list.RectOf();
        rect.AnchorMin = new(0f, 0f);
        rect.AnchorMax = new(0f, 1f);
        rect.Pivot = new(0f, 0.5f);
        rect.OffsetMin = new(listX, 0f);
        rect.OffsetMax = new(listX + CustomizePrefab.Width + 26f, -top + 8f);
        list.Content!.GetComponent<LayoutGroup>()!.Padding = new(8f, Sizes.Edge, 18f, 8f);
        list.SlidingIn();

        var cart = Kit.Column(page, "Cart", 12f).Sized(CustomizeShopPrefab.Width, 100f).At(1f, 0f, -Sizes.Edge, Sizes.Edge);
        cart.SceneObject.AddComponent<ContentFitter>();
        cart.SceneObject.GetComponent<LayoutElement>()!.PreferredHeight = -1f; // As tall as its content.
        var rows = Kit.Column(cart, "Rows", 10f);
        var buy = Kit.Button(cart, "BUY", ButtonStyle.Accent).Sized(CustomizeShopPrefab.Width, 92f).AsMain();
        buy.SceneObject.AddComponent<CanvasGroup>();
        var content = buy.GetComponentInChildren<HorizontalLayout>(includeInactive: true)!;
        return page.SceneObject.AddComponent<CustomizePanel>(p =>
        {
            p.categories = [.. CarLook.All.Select(look => CustomizeParentPrefab.Add(kinds, look.Category, look.Name))];
            p.parts = list;
            p.customizePrefabRoot = list.Content!;
            p.customizeShopPrefabRoot = rows.RectOf();
            p.buyButton = buy;
            p.totals = [.. Enum.GetValues<CurrencyPanel.CurrencyEnum>().Select(_ => PriceTag.Add(content, Sizes.Body))];
        });
    }
}
