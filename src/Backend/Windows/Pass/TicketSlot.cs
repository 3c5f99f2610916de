using Nimbo.Core;

namespace Nimbo.UI;

/// <summary>A ticket and its price.</summary>
public sealed class TicketSlot : Component, IScrollableItem<TicketUIRequest>
{
    [Authored]
    public TextLabel DisplayName = null!;

    [Authored]
    public TextLabel Description = null!;

    [Authored]
    public PurchaseButton Button = null!;

    [Authored]
    public SceneObject Owned = null!;

    [Authored]
    public Image Ground = null!;

    static readonly Color Gold = Color.Parse("#5A3D10");
    static readonly Color DarkGold = Color.Parse("#241A0C");

    [Runtime]
    public BattlePassTicket Ticket { get; private set; } = null!;

    [Runtime]
    public Action<string, string, int>? PurchaseAction { get; private set; }

    public void Display(TicketUIRequest request)
    {
        (Ticket, PurchaseAction, Name) = (request.Ticket, request.PurchaseRequest, request.Ticket.ID);
        DisplayName.Say(Ticket.DisplayName);
        if (!Ticket.SkipLevel || request.LevelsLeft >= Ticket.SkipLevelCount)
            Description.Say(Ticket.Description);
        else if (request.LevelsLeft == 0)
            Description.Say("You're already at the top level.");
        else
            Description.Say(
                request.LevelsLeft == 1
                    ? "Only one level is left this season, so that's all you'd skip."
                    : "Only {0} levels are left this season, so that's all you'd skip.",
                request.LevelsLeft
            );
        var isOfUse = !Ticket.SkipLevel || request.LevelsLeft > 0;
        (Ground.Color, Ground.LowerColor) = isOfUse ? (Gold, DarkGold) : (Palette.Card, Palette.Sunk);
        Button.Init();
        Button.Display(Ticket.Price!, OnPurchasePress);
        Button.SetActivity(!request.Puchased && isOfUse);
        Owned.SetActive(request.Puchased);
        Button.SceneObject.SetActive(!request.Puchased);
    }

    void OnPurchasePress(string code, int value) => PurchaseAction?.Invoke(Ticket.ID, code, value);

    internal static void Build(RectTransform root)
    {
        const float height = 236f;
        var ground = Kit.Fill(root, "Ground", Gold, Sizes.Radius).Filling();
        ground.LowerColor = DarkGold;
        Kit.Icon(ground, Icons.Ticket, 92f, Palette.Gold).At(0f, 1f, 26f, -24f);
        var name = Kit.Text(ground, "", Sizes.Heading, "Name", isBold: true, frame: "<i>{0}</i>").Filling(146f, 0f, 20f, 0f);
        var description = Kit.Text(ground, "", 24f, "Description", color: Palette.Text with { A = 0.8f }).Filling(146f, 0f, 24f, 0f);
        (name.RectOf().AnchorMin, description.RectOf().AnchorMin) = (new(0f, 1f), new(0f, 1f));
        (name.RectOf().OffsetMin, name.RectOf().OffsetMax) = (new(146f, -66f), new(-20f, -18f));
        (description.RectOf().OffsetMin, description.RectOf().OffsetMax) = (new(146f, -140f), new(-24f, -70f));
        name.Wraps = false;
        name.MinFontSize = 20f;
        description.MinFontSize = 16f;
        var price = StorePurchaseButton.Add(ground, "Buy").Sized(300f, 72f).At(1f, 0f, -20f, 16f);
        var owned = Kit.OwnedTag(ground, Sizes.Body).Sized(240f, 60f).At(1f, 0f, -20f, 20f);
        owned.Alignment = TextAlignment.Right;
        root.Sized(0f, height);
        root.SceneObject.AddComponent<TicketSlot>(s =>
        {
            s.DisplayName = name;
            s.Description = description;
            s.Button = price;
            s.Owned = owned.SceneObject;
            s.Ground = ground;
        });
    }
}
