namespace ZarnStudios;

/// <summary>A car's class on a slanted plate in the color of the class: gray for beginners, gold for the best.</summary>
public sealed class ClassBadge : Component
{
    const float Width = 58f;
    const float Height = 34f;

    static readonly Sprite Plate = new(new VectorPicture("Class badge", 58, 34).Polygon(10, 0, 58, 0, 48, 34, 0, 34))
    {
        Name = "Class badge",
    };

    static readonly Dictionary<string, Color> Colors = new()
    {
        ["D"] = Color.Parse("#8FA0B8"),
        ["C"] = Color.Parse("#3DBE7B"),
        ["B"] = Color.Parse("#3E9BFF"),
        ["A"] = Color.Parse("#B366FF"),
        ["S"] = Color.Parse("#FF4F5E"),
        ["GT"] = Color.Parse("#FFC53D"),
    };

    [Authored]
    public Image Ground = null!;

    [Authored]
    public TextLabel Letter = null!;

    [Authored]
    public Image Crown = null!;

    /// <summary>Shows a class from "D" to "GT". "GT" appears as a crown, and an unknown class keeps the previous color.</summary>
    public void Show(string cls)
    {
        Letter.Text = cls == "GT" ? "" : cls;
        Crown.SceneObject.SetActive(cls == "GT");
        if (Colors.TryGetValue(cls, out var color))
            Ground.Color = color;
    }

    public static ClassBadge Add(Component parent, string cls = "")
    {
        var ground = Kit.Icon(parent, Plate, Height).Sized(Width, Height);
        var letter = Kit.Text(ground, "", 22f, "Class", isBold: true, color: Palette.BackLow, alignment: TextAlignment.Middle).Filling();
        var crown = Kit.Icon(ground, Icons.Crown, 26f, Palette.BackLow).At(0.5f, 0.5f);
        var badge = ground.SceneObject.AddComponent<ClassBadge>(b => (b.Ground, b.Letter, b.Crown) = (ground, letter, crown));
        badge.Show(cls);
        return badge;
    }
}
