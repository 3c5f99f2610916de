using System.Numerics;
using Nimbo;
using ZarnStudios.UIBase;

namespace ZarnStudios;

/// <summary>The player's own clothes, before his figure where it stands. Everybody around sees at once what he puts on.</summary>
public sealed class StreetWardrobe : UIBasePanel
{
    /// <summary>From a little above, degrees.</summary>
    const float Pitch = 4f;

    [Authored]
    public RectTransform list = null!;

    [Authored]
    public Button backButton = null!;

    /// <summary>The way he looks meanwhile, degrees.</summary>
    [Runtime]
    float faced;

    [Runtime]
    readonly List<(SceneObject Mark, InventoryTab.Piece Piece, string Item)> rows = [];

    static TitleDataManager? Save => TitleDataManager.Instance.Alive();

    protected override void OnEnabled()
    {
        Hear(backButton.OnClick, Close);
        foreach (
            var saved in (Event<string, Guid, uint>[])
                [
                    Events.Common.SavedDress,
                    Events.Common.SavedPants,
                    Events.Common.SavedShoe,
                    Events.Common.SavedSock,
                    Events.Common.SavedEar,
                    Events.Common.SavedMask,
                ]
        )
            Hear(saved, (_, _, _) => ShowToAll());
    }

    public override void Show()
    {
        base.Show();
        if (Own is { } figure)
            faced = FindRoom(figure.Transform);
        Game.Current.Interface.Focused = backButton;
        Fill();
    }

    /// <summary>He is looked in the face, however he turns.</summary>
    protected override void OnFrame()
    {
        if (
            Own is not { } figure
            || GamePlayManager.Instance!.characterCamera.GetComponent<ThirdPersonCamera>() is not { Enabled: true } camera
        )
            return;
        figure.GetComponent<CharacterMotor>()?.InputFaceAngle(faced);
        (camera.Yaw, camera.Pitch) = (Util.HorizontalAngle(-figure.Transform.Forward), Pitch);
    }

    /// <summary>Nothing may stand between him and the camera: he turns away from a parked car or a wall.</summary>
    static float FindRoom(Transform figure)
    {
        const float room = 3f,
            waist = 0.9f,
            radius = 0.3f;
        const int inTheWay = Layers.All & ~(1 << Layers.Character | 1 << Layers.Limbs | 1 << Layers.Map | 1 << Layers.GettingIn);
        var ahead = Util.HorizontalAngle(figure.Forward);
        var from = figure.Position + waist * Vector3.UnitY;
        foreach (var turn in (ReadOnlySpan<float>)[0f, 45f, -45f, 90f, -90f, 135f, -135f, 180f])
        {
            var way = Util.HorizontalVector(ahead + turn);
            // A sphere that touches a wall when it sets out goes through it: who stands close to a shop window needs the ray.
            if (!Physics.SphereCast(from, radius, way, out _, room, inTheWay) && !Physics.Raycast(from, way, out _, room, inTheWay))
                return ahead + turn;
        }
        return ahead;
    }

    static Player? Own =>
        GamePlayManager.Instance.Alive()?.character.Alive()?.GetComponent<Player>() is { IsLocalPlayer: true } own ? own : null;

    async void Fill()
    {
        var owned = await this.Ask<NimboGetInventoryResult>(static done => NimboModule.Get<NimboInventoryModule>().GetInventory(done));
        foreach (var (mark, _, _) in rows)
            Destroy(mark.Transform.Parent!.SceneObject);
        rows.Clear();
        if (!IsActiveAndEnabled || Save is not { } save || !owned.IsSuccess)
            return;
        foreach (var tab in InventoryTab.All.Where(static tab => tab.Id is "ward" or "act"))
        foreach (var piece in tab.Pieces)
        foreach (var item in owned.AllItems.DistinctBy(static one => one.ItemID))
            if (
                item.ItemID.StartsWith(piece.Kind + "_", StringComparison.Ordinal)
                && item.ItemID.EndsWith("_" + save.genStr, StringComparison.Ordinal)
            )
                Add(piece, item);
        MarkWorn();
    }

    void Add(InventoryTab.Piece piece, NimboInventoryItem item)
    {
        var row = Kit.ListButton(list, item.DisplayName, icon: Icons.Bag, name: item.ItemID).Calls(() => Wear(piece, item.ItemID));
        var mark = Kit.Fill(row, "Worn", Palette.Accent, 4f);
        mark.SceneObject.AddComponent<LayoutElement>(static e => e.IsIgnored = true);
        mark.Sized(8f, Sizes.RowHeight - 16f).At(0f, 0.5f, 6f);
        rows.Add((mark.SceneObject, piece, item.ItemID));
    }

    /// <summary>What can be left out is taken off by choosing it once more.</summary>
    static void Wear(InventoryTab.Piece piece, string item)
    {
        if (Save is { } save)
            piece.Save!.Call(save.genStr, piece.IsOptional && piece.Worn(save) == item ? "0" : item, Guid.Empty, 0);
    }

    void ShowToAll()
    {
        MarkWorn();
        if (Own is { } figure)
            figure.CmdDress();
    }

    void MarkWorn()
    {
        if (Save is not { } save)
            return;
        foreach (var (mark, piece, item) in rows)
            mark.SetActive(piece.Worn(save) == item);
    }

    void Close()
    {
        Hide();
        if (GamePlayUIManager.Instance)
            GamePlayUIManager.Instance.PhoneBackButtonClicked();
    }

    public static StreetWardrobe Add(Component canvas)
    {
        var page = Kit.Area(canvas, "Street wardrobe").Filling();
        page.SceneObject.AddComponent<CanvasGroup>();
        var pane = Kit.SidePane(page, LobbyLook.SideWidth * 0.7f, isLeft: false);
        Kit.Heading(pane, "CLOTHES").At(0f, 1f, Sizes.Margin, -Sizes.Margin);
        var list = Kit.List(pane, "List").Filling(Sizes.Margin, Sizes.Margin + 110f, Sizes.Margin, 110f);
        var back = Kit.Button(pane, "Back", icon: Icons.Back, name: "Close wardrobe")
            .Sized(300f, Sizes.ButtonHeight)
            .At(0f, 0f, Sizes.Margin, Sizes.Margin)
            .AsBack();
        return page.SceneObject.AddComponent<StreetWardrobe>(w => (w.list, w.backButton) = (list.Content!, back));
    }
}
