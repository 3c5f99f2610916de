using System.Numerics;
using Rigwork;
using Rigwork.Base;

namespace ZarnStudios;

public sealed partial class CarDrivePanel
{
    const float ButtonSize = 62f;

    /// <summary>Distance of a race's text rows from the left edge. Leaves room for the player's race position.</summary>
    internal const float RowsAt = Sizes.Edge + 180f;

    public static CarDrivePanel Add(Component canvas)
    {
        var page = Kit.Area(canvas, "Driving display").Filling();
        page.SceneObject.AddComponent<CanvasGroup>();
        var all = Kit.Area(page, "Display").Filling();
        var group = all.SceneObject.AddComponent<CanvasGroup>();
        Shade(all);
        var panel = page.SceneObject.AddComponent<CarDrivePanel>(p =>
        {
            p.Everything = group;
            p.BuildRace(all);
            p.BuildParking(all);
            p.BuildChase(all);
            var aroundMap = Kit.Area(all, "Around the map").Filling();
            p.aroundMap = aroundMap.SceneObject.AddComponent<CanvasGroup>();
            p.Meter = Instrument.Build(aroundMap);
            p.Controls = TouchControls.Add(aroundMap);
            PoliceMarks.Add(aroundMap);
            p.Map = Minimap.Add(aroundMap);
            p.Map.HigherByTouch = TouchControls.Height;
            var nitro = Kit.Area(aroundMap, "Nitro and drift").Filling();
            p.nitroDriftArea = nitro.SceneObject;
            p.BuildDrift(nitro);
            p.BuildNitro(nitro);
            p.BuildButtons(Kit.Area(aroundMap, "Buttons").Filling());
        });
        panel.OfferFigures();
        return panel.Hidden();
    }

    /// <summary>Darkens the upper edge, so that white numbers stay readable in front of snow and pale mountains.</summary>
    internal static void Shade(Component all)
    {
        var shade = Kit.Fill(all, "Shade", Palette.BackLow with { A = 0.32f });
        shade.LowerColor = Palette.BackLow with { A = 0f };
        shade.CatchesPointer = false;
        var rect = shade.RectOf();
        rect.AnchorMin = new(0f, 1f);
        rect.AnchorMax = new(1f, 1f);
        rect.Pivot = new(0.5f, 1f);
        rect.AnchoredPosition = default;
        rect.SizeDelta = new(0f, 230f);
    }

    void BuildRace(Component all)
    {
        var area = Kit.Area(all, "Race").Filling();
        racePanel = area.SceneObject;
        placeText = Figure(area, "0.", 132f, "Place", TextAlignment.Left).Sized(170f, 150f).At(0f, 1f, Sizes.Edge, -18f);
        lapText = Row("LAP", "Lap", -40f);
        checkpointText = Row("CHECKPOINT", "Checkpoint", -92f);
        timeText = Figure(area, "00.00.000", 52f, "Time", TextAlignment.Middle).Sized(360f, 64f).At(0.5f, 1f, 0f, -Sizes.Edge + 12f);

        TextLabel Row(string title, string name, float y)
        {
            var caption = Kit.Caption(area, title, name + " title").Sized(170f, 30f).At(0f, 1f, RowsAt, y - 8f);
            caption.Wraps = false;
            caption.MinFontSize = 14f;
            caption.Color = Palette.Text;
            caption.IsBold = true;
            caption.ShadowColor = Shadow;
            return Figure(area, "0/0", 40f, name, TextAlignment.Left).Sized(150f, 48f).At(0f, 1f, RowsAt + 178f, y);
        }
    }

    void BuildButtons(Component all)
    {
        phoneButton = Corner(Icons.Pause, "Phone", "Esc", "Start", 0);
        cameraChangeButton = Corner(Icons.Camera, "Camera", "C", "Y", 2);
        restartButton = Corner(Icons.Refresh, "Reset", "R", "Back", 1);

        getOutCarButton = Corner(Icons.Person, "Get out", "F", "Up", 4);
        driftButton = Corner(Icons.Tire, "Drift mode", "X", "RS", 3);
        driftButtonActive = Kit.Fill(driftButton, "On", Palette.Accent, Sizes.Radius).FillingAll(-3f).Hidden();
        driftButtonActive.OutlineWidth = 5f;
        driftButtonActive.CatchesPointer = false;

        assistButton = Corner(Icons.Wheel, "Steering help", "", "", 5);
        assistantValueText = Kit.Text(assistButton, "HALF", 20f, "Level", isBold: true, alignment: TextAlignment.Middle)
            .Sized(90f, 26f)
            .At(0.5f, 0f, 0f, -28f);
        assistantValueText.Wraps = false;
        assistantValueText.MinFontSize = 12f;
        assistantValueText.ShadowColor = Shadow;
        assistButton.SceneObject.SetActive(false);

        Button Corner(Sprite icon, string name, string key, string control, int index) =>
            CarDrivePanel.Corner(all, icon, name, key, control, index);
    }

    /// <param name="index">Position, counted from the right.</param>
    internal static Button Corner(Component all, Sprite icon, string name, string key, string control, int index)
    {
        var button = Kit.IconButton(all, icon, name, ButtonStyle.Quiet, ButtonSize).At(1f, 1f, InCorner(index).X, InCorner(index).Y);
        KeyHint.Add(button, key, control).At(0.5f, 0f, 0f, -26f);
        return button;
    }

    static Vector2 InCorner(int index) => new(-Sizes.Edge - index * (ButtonSize + 22f), -Sizes.Edge + 22f);

    static Color Shadow => Palette.BackLow with { A = 0.8f };

    static TextLabel Figure(Component parent, string text, float size, string name, TextAlignment alignment)
    {
        var label = Kit.Text(parent, text, size, name, isBold: true, alignment: alignment);
        label.HasEvenDigits = true;
        label.Wraps = false;
        label.ShadowColor = Shadow;
        return label;
    }

    void OfferFigures()
    {
        var figures = Game.Current.NamedValues;
        const int slot = RaceModeManager.PlayerSlot;
        figures.Offer("place", this, static () =>
            RaceModeManager.Instance is { IsDestroyed: false, spawnedRaceCars: { Count: > slot } cars } races
                ? races.GetCurrentPlace(cars[slot])
                : 0
        );
        figures.Offer("lap", this, static () => CarOfRace(slot)?.GetComponent<CarProperties>()?._carData.raceLAPPIndex + 1 ?? 0);
        figures.Offer("crashes", this, static () => ParkModeManager.Instance.Alive()?.crashCount ?? 0);
        figures.Offer("nitro", this, () => currentNitroValue);
        figures.Offer("drift", this, () => driftScore);
        figures.Offer("combo", this, () => comboMultiplier);
        figures.Offer("driving", this, () =>
            IsActiveAndEnabled && ToolkitBehaviour.Manager.Alive()?.PlayerVehicle.Alive() is not null ? 1 : 0
        );
        figures.Offer("speedKmh", this, () => CurrentCar.Alive()?.Stats.currentSpeed ?? 0f);
    }
}
