namespace Nimbo.UI;

/// <summary>Lets the player choose a clan badge: a single picture or three layers, depending on the settings.</summary>
public sealed class ClanAvatarSelector : Component
{
    [Authored]
    public SimpleAvatarSelector SimpleSelector = null!;

    [Authored]
    public ComplexAvatarSelector ComplexSelector = null!;

    static bool IsSimple => NimboScriptable.Get<ClanIcons>().DisplayMode == ClanAvatarViewMode.SIMPLE;

    public void Load(ClanAvatarInfo? info)
    {
        var icons = NimboScriptable.Get<ClanIcons>();
        SimpleSelector.SceneObject.SetActive(IsSimple);
        ComplexSelector.SceneObject.SetActive(!IsSimple);
        if (IsSimple)
            SimpleSelector.Load(icons.AllSprites ?? [], info);
        else
            ComplexSelector.Load(icons.Backgrounds ?? [], icons.Foregrounds ?? [], icons.Emblems ?? [], info);
    }

    public ClanAvatarInfo GetAvatarInfo() => IsSimple ? SimpleSelector.GetAvatarInfo() : ComplexSelector.GetAvatarInfo();

    internal static ClanAvatarSelector Add(Component parent)
    {
        var card = Kit.Card(parent, "Badge").Sized(0f, ComplexAvatarSelector.Height);
        return card.SceneObject.AddComponent<ClanAvatarSelector>(s =>
            (s.SimpleSelector, s.ComplexSelector) = (SimpleAvatarSelector.Add(card), ComplexAvatarSelector.Add(card))
        );
    }
}
