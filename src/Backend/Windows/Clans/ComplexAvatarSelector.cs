namespace Nimbo.UI;

/// <summary>Composes a clan badge from three layers, each with a picture and a color.</summary>
public sealed partial class ComplexAvatarSelector : Component
{
    static readonly AvatarComplexPart[] Parts = Enum.GetValues<AvatarComplexPart>();

    [Authored]
    public BadgeLayers Layers = null!;

    [Authored]
    public ComplexAvatarTabListener TabListener = null!;

    [Authored]
    public Transform ColorButtonsRoot = null!;

    [Runtime]
    public ClanPrefabs Prefabs { get; private set; } = null!;

    [Runtime]
    public ClanIcons Icons { get; private set; } = null!;

    [Runtime]
    public ClanAvatarInfo AvatarInfo { get; private set; } = new();

    [Runtime]
    public Dictionary<AvatarComplexPart, List<IconData>> IconsPreset { get; private set; } = [];

    [Runtime]
    public Dictionary<AvatarComplexPart, int> IconsIndex { get; private set; } = [];

    [Runtime]
    public Dictionary<AvatarComplexPart, int> ColorsIndex { get; private set; } = [];

    List<Color> Colors => Icons.ColorsToSet ?? [];

    protected override void OnCreated()
    {
        Prefabs = NimboScriptable.Get<ClanPrefabs>();
        Icons = NimboScriptable.Get<ClanIcons>();
        DrawColorTable();
    }

    public void DrawColorTable()
    {
        for (var i = 0; i < Colors.Count; i++)
        {
            var (index, button) = (i, SceneObject.Instantiate(Prefabs.ColorButton, ColorButtonsRoot));
            button.Name = $"Color {i + 1}";
            button.GetComponent<Image>()!.Color = Colors[i];
            button
                .GetComponent<Button>()!
                .Calls(() =>
                {
                    ColorsIndex[TabListener.ActiveTab] = index;
                    DrawAvatarColor(TabListener.ActiveTab);
                });
        }
    }

    public void Load(List<IconData> backgrounds, List<IconData> foregrounds, List<IconData> emblems, ClanAvatarInfo? info)
    {
        AvatarInfo = info ?? new();
        IconsPreset = new()
        {
            [AvatarComplexPart.BACKGROUND] = backgrounds,
            [AvatarComplexPart.FOREGROUND] = foregrounds,
            [AvatarComplexPart.EMBLEM] = emblems,
        };
        foreach (var part in Parts)
        {
            var layer = LayerOf(part);
            IconsIndex[part] = Math.Max(IconsPreset[part].FindIndex(icon => icon.ID == layer.AvatarID), 0);
            ColorsIndex[part] = layer.ColorID;
            DisplayFromPart(part);
        }
    }

    /// <summary>Returns a layer of the edited badge, and creates it if it's missing.</summary>
    ColorAvatar LayerOf(AvatarComplexPart part) =>
        part switch
        {
            AvatarComplexPart.BACKGROUND => AvatarInfo.ComplexBackground ??= new(),
            AvatarComplexPart.FOREGROUND => AvatarInfo.ComplexForeground ??= new(),
            _ => AvatarInfo.ComplexEmblem ??= new(),
        };

    public void DisplayFromPart(AvatarComplexPart part)
    {
        if (IconsPreset[part].Count > 0)
            DrawAvatarSprite(part, IconsPreset[part][IconsIndex[part]].Sprite);
        DrawAvatarColor(part);
    }

    /// <summary>Colors a layer. Clamps its stored index, because the palette may have become smaller.</summary>
    public void DrawAvatarColor(AvatarComplexPart part) =>
        Layers.SetColor(part, Colors.Count == 0 ? Color.White : Colors[Math.Clamp(ColorsIndex[part], 0, Colors.Count - 1)]);

    public void DrawAvatarSprite(AvatarComplexPart part, Sprite? picture) => Layers.Draw(part, picture);

    public void SelectRightHandler() => Select(1);

    public void SelectLeftHandler() => Select(-1);

    void Select(int step)
    {
        var part = TabListener.ActiveTab;
        var next = IconsIndex[part] + step;
        if (next < 0 || next >= IconsPreset[part].Count)
            return;
        IconsIndex[part] = next;
        DisplayFromPart(part);
    }

    public ClanAvatarInfo GetAvatarInfo()
    {
        foreach (var part in Parts)
        {
            var layer = LayerOf(part);
            layer.AvatarID = IconsPreset[part].Count > 0 ? IconsPreset[part][IconsIndex[part]].ID : "";
            layer.ColorID = ColorsIndex[part];
        }
        return AvatarInfo;
    }
}
