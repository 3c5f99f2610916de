namespace Nimbo.UI;

/// <summary>A car in the profile window. All cars except the one in use are dimmed.</summary>
public sealed class ProfileCarPrefab : Component
{
    internal const float Width = 282f;
    internal const float Height = 186f;
    const float DimmedOpacity = 0.4f;

    /// <param name="carString">The car's ID.</param>
    public sealed record CarUI(bool locked, string carString, string carName);

    [Authored]
    public Image carLogoImage = null!;

    [Authored]
    public TextLabel carText = null!;

    [Authored]
    public CanvasGroup Group = null!;

    [Runtime]
    public CarUI? carUI { get; private set; }

    public void Set(CarUI car)
    {
        carUI = car;
        carText.Text = car.carName;
        carLogoImage.ShowItem(car.carString);
        Group.Opacity = car.locked ? DimmedOpacity : 1f;
    }

    internal static ProfileCarPrefab Add(Component list)
    {
        var card = Kit.Card(list, "Car").Sized(Width, Height);
        var picture = Kit.Icon(card, Icons.Car, 130f, Color.White).Sized(Width - 24f, 130f).At(0.5f, 1f, 0f, -8f).Named("Picture");
        var name = Kit.Text(card, "", 22f, "Name", isBold: true, alignment: TextAlignment.Middle)
            .Sized(Width - 24f, 32f)
            .At(0.5f, 0f, 0f, 10f);
        name.Wraps = false;
        name.MinFontSize = 13f;
        return card.SceneObject.AddComponent<ProfileCarPrefab>(c =>
            (c.carLogoImage, c.carText, c.Group) = (picture, name, card.SceneObject.AddComponent<CanvasGroup>())
        );
    }
}
