using System.Numerics;

namespace ZarnStudios;

public sealed partial class RaceFinishedPanel
{
    const float Width = 780f;

    /// <summary>Adds the page on the left. The finish camera shows the car next to it.</summary>
    public static RaceFinishedPanel Add(Component canvas)
    {
        var page = Kit.Area(canvas, "Race result").Filling();
        page.SceneObject.AddComponent<CanvasGroup>();
        var glass = Kit.Glass(page, "Result").Sized(Width, 880f).At(0f, 0.5f, Sizes.Edge).SlidingIn(-120f);
        var badge = PlaceBadge.Add(glass, 190f).At(0f, 1f, 48f, -48f);
        var status = Kit.Text(glass, "WINNER!", 84f, "Status", isBold: true, frame: "<i>{0}</i>")
            .Sized(Width - 310f, 110f)
            .At(0f, 1f, 268f, -56f);
        var race = Kit.Text(glass, "", Sizes.Body, "Race", color: Palette.Muted).Sized(Width - 310f, 40f).At(0f, 1f, 272f, -178f);
        foreach (var label in (TextLabel[])[status, race])
        {
            label.Wraps = false;
            label.MinFontSize = 20f;
        }
        Kit.Caption(glass, "YOUR TIME").At(0f, 1f, 52f, -282f);
        var time = Kit.Text(glass, "00.00.000", 92f, "Time", isBold: true).Sized(Width - 96f, 110f).At(0f, 1f, 48f, -310f);
        time.HasEvenDigits = true;
        var others = new ResultRow[3];
        for (var i = 0; i < others.Length; i++)
            others[i] = ResultRow.Add(glass).Sized(Width - 96f, 108f).At(0f, 1f, 48f, -478f - i * 124f);
        var on = LobbyLook.NextButton(page, "CONTINUE", "Result seen").AsBack();
        return page.SceneObject.AddComponent<RaceFinishedPanel>(p =>
        {
            p.Badge = badge;
            p.placeStatusText = status;
            p.timeText = time;
            p.levelText = race;
            p.Others = others;
            p.continueButton = on;
        });
    }
}
