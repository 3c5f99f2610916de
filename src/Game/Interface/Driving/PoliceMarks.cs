using System.Numerics;

namespace ZarnStudios;

/// <summary>
/// Police that chase the driver are mostly behind him, where he doesn't look: around his car a mark flashes on the side from which
/// each of the nearest comes, the stronger the nearer it is. What he sees himself has none.
/// </summary>
public sealed class PoliceMarks : Component
{
    const int Most = 3;
    /// <summary>Metres from which one shows, and at which it is as strong as it gets.</summary>
    const float Farthest = 70f, Nearest = 10f;
    /// <summary>Degrees from straight ahead up to which he sees them.</summary>
    const float InSight = 38f;
    /// <summary>Metres that he looks from behind his car.</summary>
    const float EyeBehind = 6f;
    /// <summary>A second, slow enough for sensitive eyes.</summary>
    const float Flashes = 1.5f;
    /// <summary>Canvas units: of a mark, and from the picture's middle.</summary>
    const float Size = 68f, Aside = 420f, Below = 232f;

    static readonly Color blue = new(0.12f, 0.36f, 1f), red = new(0.95f, 0.12f, 0.16f);

    [Authored] public Image[] Marks = [];

    protected override void OnLateFrame()
    {
        var shown = 0;
        if (Chase.Car is { } own && Chase.Current is { } chase && StoryModeManager.Instance is { IsDestroyed: false, IsOver: false })
            foreach (var police in chase.policeCars)
            {
                if (shown == Most || !police) continue;
                var way = (police.Transform.Position - own.Transform.Position) with { Y = 0f };
                if (way.Length() is var metres && metres > Farthest
                    || MathF.Abs(AngleTo(way + EyeBehind * own.Transform.Forward, own)) < InSight) continue;
                Show(Marks[shown], AngleTo(way, own) * MathF.PI / 180f,
                    Math.Clamp((Farthest - metres) / (Farthest - Nearest), 0f, 1f), shown);
                shown++;
            }
        for (var i = 0; i < Most; i++)
            if (Marks[i].SceneObject.ActiveSelf != i < shown) Marks[i].SceneObject.SetActive(i < shown);
    }

    /// <summary>Degrees from straight ahead.</summary>
    static float AngleTo(Vector3 way, Component own) =>
        Util.AngleBetween(Util.HorizontalAngle(own.Transform.Forward), Util.HorizontalAngle(way));

    static void Show(Image mark, float angle, float strength, int place)
    {
        mark.RectOf().AnchoredPosition = new(Aside * MathF.Sin(angle), Below * MathF.Cos(angle));
        var isBlue = (int)(2f * Flashes * Time.Now + place) % 2 == 0;
        mark.Color = (isBlue ? blue : red) with { A = 0.35f + 0.65f * strength };
        mark.Transform.LocalScale = new(0.75f + 0.25f * strength);
    }

    public static PoliceMarks Add(Component page)
    {
        var area = Kit.Area(page, "Police around").Filling();
        var marks = new Image[Most];
        for (var i = 0; i < Most; i++)
        {
            marks[i] = Kit.Fill(area, "From", blue, Size / 2f).Sized(Size, Size).At(0.5f, 0.5f).Hidden();
            marks[i].CatchesPointer = false;
            Kit.Icon(marks[i], Icons.Car, 46f, Palette.Text).At(0.5f, 0.5f).CatchesPointer = false;
        }
        return area.SceneObject.AddComponent<PoliceMarks>(p => p.Marks = marks);
    }
}
