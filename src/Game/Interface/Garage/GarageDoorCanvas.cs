namespace ZarnStudios;

/// <summary>Shows which page of the garage is open, and leads to the next one. Each page has room for five cars.</summary>
public sealed class GarageDoorCanvas : Component
{
    public static GarageDoorCanvas? Instance;

    [Authored]
    public TextLabel garageText = null!;

    [Authored]
    public Button nextGarageButton = null!;

    [Authored]
    public SceneObject frame = null!;

    [Runtime]
    (int Page, int Pages) shown;

    public static int totalGarage =>
        CarManager.Instance.Alive() is { } cars ? Math.Max((cars._carPropertiesList.Count - 1) / CarManager.CarsPerPage + 1, 1) : 1;

    protected override void OnCreated() => Instance = this;

    protected override void OnEnabled() => Hear(nextGarageButton.OnClick, NextGarageButtonClicked);

    /// <summary>Selects the first car of the next page, which also opens that page.</summary>
    public void NextGarageButtonClicked()
    {
        if (totalGarage > 1)
            Events.UILobby.GarageCarSelected.Call(CarManager.Instance!.garageCount % totalGarage * CarManager.CarsPerPage);
    }

    /// <summary>Checks in every frame, because the number of cars changes, and the player can also select a car elsewhere.</summary>
    protected override void OnFrame()
    {
        var now = (CarManager.Instance.Alive()?.garageCount ?? 1, totalGarage);
        if (shown == now)
            return;
        shown = now;
        frame.SetActive(now.totalGarage > 1);
        garageText.Say("Garage {0}/{1}", now.Item1, now.totalGarage);
    }

    public static GarageDoorCanvas Add(Component page)
    {
        var holder = Kit.Area(page, "Garage pages").Sized(420f, 76f).At(1f, 0f, -Sizes.Edge, Sizes.Edge + 124f);
        var glass = Kit.Glass(holder, "Next garage").Filling();
        glass.CornerRadius = Sizes.Radius;
        var text = Kit.Text(glass, "", Sizes.Body, "Page", isBold: true).Filling(28f, 0f, 70f, 0f);
        text.Wraps = false;
        text.HasEvenDigits = true;
        Kit.Icon(glass, Icons.Right, 36f).At(1f, 0.5f, -22f);
        var next = Kit.Clickable(glass);
        return holder.SceneObject.AddComponent<GarageDoorCanvas>(g =>
            (g.garageText, g.nextGarageButton, g.frame) = (text, next, glass.Hidden().SceneObject)
        );
    }
}
