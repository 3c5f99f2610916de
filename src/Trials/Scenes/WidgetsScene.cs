/*
 * Lays out sample widgets in three columns under a top bar: car cards and icons, settings, and
 * action buttons with text inputs. Build makes the page and hands each column to its own method.
 * The values are samples written into the code, and the one interaction wired up here is the sale
 * dialog, which starts hidden, is shown by the Sell button and is hidden again by either of its
 * own buttons.
 */
using System.Numerics;

namespace ZarnTrials;

/// <summary>Everything the widget kit offers, on one page.</summary>
static class WidgetsScene
{
    public static readonly SceneDefinition Definition = new("widgets", Build);

    static void Build()
    {
        // No 3D scene is built here, so the camera just clears to a plain color behind the
        // interface.
        new SceneObject("Camera") { Tag = "MainCamera" }.AddComponent<Camera>(c =>
            (c.Background, c.BackgroundColor) = (CameraBackground.Color, Palette.BackLow)
        );
        var canvas = Kit.Canvas("Interface");
        var page = Kit.Cover(canvas, "Widgets");
        var bar = Kit.TopBar(page, "GARAGE", out _);
        Kit.Amount(bar, Icons.Cash, Palette.Cash, "128,450", "Cash");
        Kit.Amount(bar, Icons.Gem, Palette.Gem, "310", "Gems");
        Kit.IconButton(bar, Icons.Gear, "Settings", ButtonStyle.Quiet, 68f);

        // The last inset adds the top bar's height to the gap, so that the columns start below the
        // bar.
        var columns = Kit.Row(page, "Columns", Sizes.WideGap)
            .Filling(Sizes.Edge, Sizes.Edge, Sizes.Edge, Sizes.TopBarHeight + Sizes.WideGap);
        // The cards and the actions have fixed widths of 600 and 430, and the settings panel
        // between them grows into what is left.
        BuildCards(Kit.Column(columns, "Cards", Sizes.WideGap).Sized(600f));
        BuildSettings(Kit.Panel(columns, "Settings").Growing());
        // Built before the actions, because BuildActions wires its buttons to this dialog and adds
        // buttons to it.
        var dialog = Kit.Dialog(page, "Sell this car?", "You get 64,000 for the <b>Falcon GT</b>. Its tuning is lost.");
        dialog.Veil.Hidden();
        BuildActions(Kit.Column(columns, "Actions", Sizes.WideGap).Sized(430f), dialog);
    }

    static void BuildCards(VerticalLayout column)
    {
        var tabs = Kit.Tabs(column, "Cars", "Parts", "Paint");
        tabs[0].OnValueChanged.AddListener(static _ => { });

        // Two 290 wide cells and a gap of 20 fill the column's 600, and two 250 high rows with a
        // gap of 20 need the 520 set here. A fifth car would need a third row and more height.
        var grid = Kit.Grid(column, 290f, 250f, "Cars", 20f, columns: 2).Sized(0f, 520f);
        (string Name, string Class, float Power, bool IsOwned)[] cars =
        [
            ("Falcon GT", "Class A", 0.82f, true),
            ("Brava", "Class C", 0.41f, true),
            ("Torrent", "Class S", 0.95f, false),
            ("Minuet", "Class D", 0.28f, false),
        ];
        foreach (var car in cars)
        {
            var card = Kit.CardButton(grid, car.Name);
            Kit.Icon(card, Icons.Car, 130f, car.IsOwned ? Palette.Text : Palette.Muted with { A = 0.5f }).At(0.5f, 1f, 0f, -14f);
            Kit.Text(card, car.Name, Sizes.Body, "Name", isBold: true).At(0f, 0f, 20f, 60f);
            Kit.Caption(card, car.Class).At(0f, 0f, 20f, 32f);
            // The returned object sits inside the bar, so its parent's image is what has to be
            // sized and placed. The badge below is placed through its parent in the same way.
            Kit.ProgressBar(card, car.Power).Transform.Parent!.GetComponent<Image>()!.Sized(250f, 12f).At(0.5f, 0f, 0f, 16f);
            if (!car.IsOwned)
                Kit.Icon(card, Icons.Lock, 30f, Palette.Muted).At(1f, 1f, -16f, -16f);
            if (car.Name == "Brava")
                ((RectTransform)Kit.Badge(card, "NEW").Transform.Parent!).At(1f, 1f, -14f, -14f);
        }

        var icons = Kit.Panel(column, "Icons").Growing();
        var iconGrid = Kit.Grid(icons, 34f, 34f, "All", 12f).FillingAll(22f);
        // Reflection picks up each public field of Icons, so a new icon appears here without a
        // change. The fields must be static, as no instance is passed, and must hold a Sprite, or
        // the cast throws.
        foreach (var icon in typeof(Icons).GetFields())
            Kit.Icon(iconGrid, (Sprite)icon.GetValue(null)!);
    }

    static void BuildSettings(Image panel)
    {
        Kit.Heading(panel, "Settings").At(0f, 1f, Sizes.Margin, -26f);
        // Rows go into the list's Content, not into the list itself.
        var list = Kit.List(panel, "Rows", 12f).Filling(Sizes.Margin - 8f, 24f, 14f, 96f).Content!;
        Kit.SliderRow(list, "Music", 0.7f, icon: Icons.Music);
        Kit.SliderRow(list, "Engine", 0.85f, icon: Icons.Engine);
        // Starts at 70 in a range of 50 to 100 and moves in whole numbers, unlike the two sliders
        // above, which give no range.
        Kit.SliderRow(list, "Field of view", 70f, 50f, 100f, wholeNumbers: true, icon: Icons.Camera);
        Kit.ToggleRow(list, "Steering help", true, "Keeps the car in line on bends", Icons.Wheel);
        Kit.ToggleRow(list, "Vibration", false, icon: Icons.Bolt);
        Kit.DropDown(Kit.ListRow(list, "Quality"), 2, "Low", "Medium", "High");
        Kit.ListButton(list, "Controls", "Keyboard, gamepad, wheel", Icons.Gear);
        // The label mixes Turkish, German and French letters with a euro sign, to show whether the
        // font has them.
        Kit.ListButton(list, "Çok güzel bir gün: İĞŞığşçöü ÄÖÜß éèêñ €", "Every letter that players need", Icons.Chat, "Letters");
        // Disabled on purpose, to show how a row looks when it can't be used, like the "Not yet"
        // button in the actions.
        Kit.ToggleRow(list, "Show the frame rate", icon: Icons.Speed).Interactable = false;
    }

    static void BuildActions(VerticalLayout column, Dialog dialog)
    {
        Kit.Button(column, "RACE NOW", ButtonStyle.Accent, Icons.Flag).Sized(0f, 100f);
        Kit.Button(column, "Upgrade", icon: Icons.Wrench);
        // Shows the dialog by activating its veil. Both dialog buttons deactivate the veil again,
        // and "Sell it" does nothing beyond that, so the dialog can be opened any number of times.
        Kit.Button(column, "Sell", ButtonStyle.Danger, Icons.Cash).Calls(() => dialog.Veil.SceneObject.SetActive(true));
        Kit.Button(column, "Not yet", icon: Icons.Lock).Interactable = false;
        Kit.Button(dialog.Buttons, "Keep", ButtonStyle.Quiet).AsBack().Calls(() => dialog.Veil.SceneObject.SetActive(false));
        Kit.Button(dialog.Buttons, "Sell it", ButtonStyle.Danger).Calls(() => dialog.Veil.SceneObject.SetActive(false));

        Kit.Input(column, "Your name", limit: 16);
        Kit.Input(column, "Password", isPassword: true);
    }
}
