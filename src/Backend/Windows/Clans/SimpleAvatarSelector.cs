namespace Nimbo.UI;

/// <summary>Lets the player choose a single picture as the clan badge.</summary>
public sealed class SimpleAvatarSelector : Component
{
    [Authored]
    public Image AvatarHolder = null!;

    [Runtime]
    public List<IconData> Icons { get; private set; } = [];

    [Runtime]
    public int SelectIndex { get; private set; }

    [Runtime]
    public ClanAvatarInfo AvatarInfo { get; private set; } = new();

    public void Load(List<IconData> icons, ClanAvatarInfo? info)
    {
        Icons = icons;
        AvatarInfo = info ?? new();
        SelectIndex = Math.Max(Icons.FindIndex(icon => icon.ID == AvatarInfo.SimpleIconID), 0);
        if (Icons.Count > 0)
            DisplayFromIndex(SelectIndex);
    }

    public void DisplayFromIndex(int index) => AvatarHolder.Sprite = Icons[index].Sprite;

    public void SelectRightHandler() => Select(SelectIndex + 1);

    public void SelectLeftHandler() => Select(SelectIndex - 1);

    void Select(int index)
    {
        if (index < 0 || index >= Icons.Count)
            return;
        SelectIndex = index;
        DisplayFromIndex(index);
    }

    public ClanAvatarInfo GetAvatarInfo()
    {
        AvatarInfo.SimpleIconID = Icons.Count > 0 ? Icons[SelectIndex].ID : "";
        return AvatarInfo;
    }

    internal static SimpleAvatarSelector Add(Component parent)
    {
        var area = Kit.Area(parent, "One picture").Filling();
        var picture = Kit.Icon(area, ZarnKit.Icons.Shield, 240f, Color.White).At(0.5f, 0.5f);
        var selector = area.SceneObject.AddComponent<SimpleAvatarSelector>(s => s.AvatarHolder = picture);
        Kit.IconButton(area, ZarnKit.Icons.Left, "Previous").At(0.5f, 0.5f, -220f).Calls(selector, nameof(SelectLeftHandler));
        Kit.IconButton(area, ZarnKit.Icons.Right, "Next").At(0.5f, 0.5f, 220f).Calls(selector, nameof(SelectRightHandler));
        return selector;
    }
}
